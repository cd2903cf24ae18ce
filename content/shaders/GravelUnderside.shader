// Nobody sees more of it than that it is closed.
@pass Main
@fragment
void main() { Result = vec4(0.0, 0.0, 0.0, 1.0); }
