// Random soft spots of about size 1. Returns 0 to 1.
float SoftNoise(vec2 at) {
  vec2 cell = floor(at), share = smoothstep(0.0, 1.0, fract(at));
  vec4 corners = vec4(dot(cell, vec2(127.1, 311.7)), dot(cell + vec2(1.0, 0.0), vec2(127.1, 311.7)),
                      dot(cell + vec2(0.0, 1.0), vec2(127.1, 311.7)), dot(cell + 1.0, vec2(127.1, 311.7)));
  corners = fract(sin(corners) * 43758.5453);
  return mix(mix(corners.x, corners.y, share.x), mix(corners.z, corners.w, share.x), share.y);
}
