// Blades of grass on flat cards. Uv0: texture coordinates, height of this vertex, flexibility. Uv1: phase.
@include carpet
@include glass
void Move(inout Vertex v) {
  vec3 root = v.Local; // unlike v.World, it doesn't change when a coral is moved with its polyps
  // Each tuft leans in its own direction, so that tufts hide each other's lower ends.
  float turn = v.Uv1.x * 5.0 + root.x * 3.0 + root.z * 2.0;
  vec3 lean = vec3(sin(turn), -0.35, cos(turn)) * v.Uv0.z * v.Uv0.w * 0.42;
  v.World = WithinGlass(v.World + v.Normal * v.Uv0.z + lean + Sway(root, v.Uv1.x) * v.Uv0.w);
  v.Color.rgb *= Patchy(v.World);
  v.Uv2 = GroundAt(v.World);
}
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  // Keeps the bottom of the texture from appearing above the tips.
  vec4 blade = texture(_MainTex, vec2(p.Uv0.x, clamp(p.Uv0.y, 0.015, 0.965)));
  CutOut(blade.a);
  look.Color = vec4(Rooted(Mossy(blade.rgb * p.Color.rgb), p.Uv2, p.Uv0.y), 1.0);
#endif
  // The same nearly upright normal on both sides, so that a lawn looks like one soft surface.
  look.Normal = SafeNormal(SafeNormal(ThroughNormal) + vec3(0.0, 0.4, 0.0) + 0.35 * ToCamera(p.World));
  look.Through = 0.5;
  look.Shine = 0.06;
  look.Touch = 2.2;
}
@pass Main cull off
