// The handle for moving and rotating decorations. Its vertices lie on a line; Uv0 is the direction in which they are
// moved to give it width. Parts behind the handle's centre fade out. A dark outline makes it visible on bright sand.
@queue 4000
@property vector _Color 1 1 1 1
@property float _Width 0.04
@property float _FadeDistance 3.4e38
@property vector _WorldCenter 0 0 0 0
void Move(inout Vertex v) {
  vec3 off = v.Uv0.xyz * _Width;
  off = vec3(dot(DrawValues[0].xyz, off), dot(DrawValues[1].xyz, off), dot(DrawValues[2].xyz, off));
  v.World += off;
  v.Normal = SafeNormal(dot(off, off) > 0.0 ? off : vec3(0.0, 1.0, 0.0));
  v.Uv1.x = dot(v.Uv0.xyz, v.Uv0.xyz);
}
@pass Main cull front blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  vec3 eye = ToCamera(p.World);
  float behind = dot(_WorldCenter.xyz - p.World, eye);
  float alpha = 1.0 - smoothstep(0.5, 1.0, behind / _FadeDistance);
  if (alpha <= 0.0) discard;
  float inside = p.Uv1.x > 0.01 ? smoothstep(0.35, 0.6, abs(dot(normalize(p.Normal), eye))) : 1.0;
  Result = vec4(mix(vec3(0.02, 0.1, 0.18), _Color.rgb, inside), _Color.a * alpha);
}
