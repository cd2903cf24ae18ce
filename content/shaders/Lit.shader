// A normal opaque surface.
@property texture _MainTex white
@property texture _BumpMap flat
@property vector _Color 1 1 1 1
@property float _Reflection 0
@keywords SPOTS
@include lit
void Surface(Point p, inout Look look) {
  look.Color = texture(_MainTex, p.Uv0.xy) * p.Color * _Color;
  look.Normal = TangentNormal(p, texture(_BumpMap, p.Uv0.xy));
  look.Reflect = _Reflection;
}
