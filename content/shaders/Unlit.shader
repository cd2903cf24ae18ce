// Texture times colour, without light or fog.
@property texture _MainTex white
@property vector _Color 1 1 1 1
@property int _SrcBlend 1
@property int _DstBlend 0
@pass Main blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  Result = texture(_MainTex, p.Uv0.xy) * p.Color * _Color;
}
