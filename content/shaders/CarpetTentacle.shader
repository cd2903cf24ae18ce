// Soft tubes that move with the current. Uv0: texture coordinates, radius, height. Uv1: direction outwards,
// flexibility. Uv2: direction upwards. Alpha of the colour: a random number for each tube.
@property float _Blunt 0   // 1: the tip is round and as thick as the bottom
#define ROUND
@include carpet
#ifdef VERTEX
void Move(inout Vertex v) {
  vec3 root = v.World, up = WayToWorld(v.Uv2.xyz), out_ = WayToWorld(v.Uv1.xyz);
  float phase = v.Color.a * 6.2832, bend = v.Uv1.w * v.Uv1.w;
  vec3 lean = Sway(v.Local, phase) * 2.0 + vec3(sin(phase * 3.0), 0.0, cos(phase * 2.0)) * 0.25 * v.Uv0.w;
  vec3 middle = up * v.Uv0.w + lean * bend;
  middle -= up * dot(lean, lean) * bend * 0.12 / max(v.Uv0.w, 0.5);
  float thick = mix(1.0, mix(0.62, 2.0, smoothstep(0.3, 1.0, v.Uv0.y)), _Blunt);
  v.World = root + middle + out_ * (v.Uv0.z * thick);
  v.Normal = normalize(out_ + up * 0.15);
}
#endif
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 skin = texture(_MainTex, p.Uv0.xy);
  vec3 color = Mossy(skin.rgb * p.Color.rgb) * mix(0.75, 1.4, smoothstep(0.0, 0.95, p.Uv0.y));
  look.Color = vec4(color, 1.0);
#endif
  look.Through = 0.45;
  look.Touch = 8.0;   // light gets in between soft tubes
  look.Shine = 0.10;
}
@pass Main cull off
