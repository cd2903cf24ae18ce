// Flat discs with wavy edges. Uv0: texture coordinates; the middle of the texture is that of the disc. Uv1, Uv2: two
// offsets between which the edge moves slowly; Uv1.w: radius.
@include carpet
void Move(inout Vertex v) {
  float t = 0.5 + 0.5 * sin(_MyTime.y * 0.35 + v.World.x * 1.3 + v.World.z * 1.7);
  vec3 way = mix(v.Uv1.xyz, v.Uv2.xyz, t), up = normalize(v.Normal + vec3(0.0, 1e-4, 0.0));
  way -= up * dot(way, up) * 0.6;   // brings them into a nearly flat position
  v.World += normalize(way + vec3(0.0, 1e-4, 0.0)) * v.Uv1.w * 1.25;   // large enough to overlap like tiles
  float kind = fract(sin(dot(floor(v.Local.xz * 0.21), vec2(12.9, 78.2))) * 43758.5);
  v.Color.rgb = mix(vec3(1.0, 0.92, 0.95), vec3(0.85, 1.0, 1.08), kind);
}
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 skin = texture(_MainTex, p.Uv0.xy);
  float out_ = 2.0 * length(p.Uv0.xy - 0.5);
  vec2 way = p.Uv0.xy - 0.5;
  if (out_ > 0.93 + 0.05 * sin(9.0 * atan(way.y, way.x + 1e-5))) discard; // rounder than the mesh
  vec3 tint = mix(vec3(1.0), vec3(1.35, 1.6, 1.65), smoothstep(0.62, 0.88, out_));   // lighter rims
  look.Color = vec4(Mossy(skin.rgb * p.Color.rgb * tint * (0.65 + 0.35 * out_)), 1.0);
#endif
  look.Normal = SafeNormal(SafeNormal(ThroughNormal) * (dot(ThroughNormal, ToCamera(p.World)) < 0.0 ? -1.0 : 1.0) + 0.3 * p.Uv1.xyz);
  look.Through = 0.3;
  look.Shine = 0.08;
  look.Touch = 0.6;
}
@pass Main cull off
