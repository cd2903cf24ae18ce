// The shadow or light of the tank on the room. It is limited to a box with soft borders.
@keywords ROUND
@property vector _Color 0 0 0 0.25
@property vector _BoxMin 0 0 0 0
@property vector _BoxMax 0 0 0 0
@property float _SmoothRange 4
@property int _SrcBlend 5
@property int _DstBlend 10
@queue 2100
@pass Main cull off depth read blend _SrcBlend _DstBlend
@fragment
void main() {
  vec3 at = TakePoint().World, inside = min(at - _BoxMin.xyz, _BoxMax.xyz - at);
#ifdef ROUND
  inside.x = inside.z = (_BoxMax.x - _BoxMin.x) * 0.5 - length(at.xz - (_BoxMin.xz + _BoxMax.xz) * 0.5);
#endif
  float share = smoothstep(0.0, _SmoothRange, min(inside.x, inside.z)) * smoothstep(0.0, _SmoothRange, inside.y);
  if (share <= 0.0) discard;
  Result = vec4(_Color.rgb, _Color.a * share);
}
