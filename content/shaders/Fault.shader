// Replaces shaders that can't be read or don't compile.
@pass Main cull off
@fragment
void main() {
  Result = vec4(1.0, 0.0, 1.0, 1.0);
}
