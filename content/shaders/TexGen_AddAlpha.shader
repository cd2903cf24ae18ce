// Adds the alpha of another atlas, where fins are painted: 1 on their rays, less on the skin between them, 0 outside.
// Unpainted parts are opaque.
@property texture _MainTex white
@property texture _AlphaTex white
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec4 color = texture(_MainTex, uv), mask = texture(_AlphaTex, uv);
  float alpha = 1.0;
  if (mask.a > 0.0) {
    // The skin of fins is clearer than its rays and clearest at the rim. Dark pigment stays opaque.
    const int Samples = 12;
    const float Rim = 0.012;   // its width, as a share of the atlas
    float inside = 0.0;
    for (int i = 0; i < Samples; ++i) {
      float angle = float(i) * 2.39996, reach = Rim * sqrt((float(i) + 0.5) / float(Samples));
      vec4 near = textureLod(_AlphaTex, uv + vec2(cos(angle), sin(angle)) * reach, 0.0);
      inside += near.a > 0.0 ? smoothstep(0.0, 0.1, near.r) : 1.0;
    }
    float clear = mask.r * mask.r * (0.18 + 0.3 * smoothstep(1.0, 0.5, inside / float(Samples)));
    clear *= min(smoothstep(0.1, 0.7, dot(color.rgb, vec3(0.30, 0.59, 0.11))), 0.7);
    alpha = mask.r * (1.0 - clear * mix(1.0, 0.45, smoothstep(0.9, 1.0, mask.r)));
  }
  Result = vec4(color.rgb, mix(1.0, alpha, mask.a));
}
