// Included in every shader: the engine's values, vertices and surface points.

layout(std140) uniform ViewValues {
  mat4 WorldToClip;
  mat4 ClipToWorld;
  mat4 WorldToCamera;
  vec4 CameraPosition;   // w: 1 with perspective
  vec4 TargetSize;       // width, height, 1 / width, 1 / height
  vec4 AmbientLight;
  vec4 FogColor;
  vec4 FogRange;         // start, end, 1 if there is fog, 1 at night
};

// Not a keyword: at the first nightfall, the driver would have to compile nearly all shaders anew.
bool IsNight() { return FogRange.w > 0.5; }

// Values of the draw call. [0] to [2]: rows of the matrix from object to world; [3]: light direction; [4]: light colour
// and strength of reflections; [5]: index of the first matrix, blend weight, 1 to fill the whole target, unused.
uniform vec4 DrawValues[6];
#define LightDirection DrawValues[3].xyz
#define LightColor DrawValues[4].rgb
#define ReflectionStrength DrawValues[4].a

// A vertex. World, Normal and Tangent are in world space; Local is the position in the mesh.
struct Vertex {
  vec3 Local;
  vec3 World;
  vec3 Normal;
  vec4 Tangent;   // w: side of the bitangent
  vec4 Color;
  vec4 Uv0;
  vec4 Uv1;
  vec4 Uv2;
  vec4 Uv3;
};

// A point of a surface, in world space.
struct Point {
  vec3 World;
  vec3 Normal;    // faces the viewer
  vec4 Tangent;   // between vertices slightly shorter than 1
  vec4 Color;
  vec4 Uv0;
  vec4 Uv1;
  vec4 Uv2;
  vec4 Uv3;
  bool Front;
};

vec3 SafeNormal(vec3 v) {
  float size = dot(v, v);
  return size > 0.0 ? v * inversesqrt(size) : vec3(0.0, 1.0, 0.0);
}

// Returns the direction from a point to the camera.
vec3 ToCamera(vec3 world) {
  vec3 forward = -vec3(WorldToCamera[0].z, WorldToCamera[1].z, WorldToCamera[2].z);
  return CameraPosition.w > 0.5 ? SafeNormal(CameraPosition.xyz - world) : -forward;
}

#if defined(VERTEX) || defined(EVALUATION)

out vec3 ThroughWorld;
out vec3 ThroughNormal;
out vec4 ThroughTangent;
out vec4 ThroughColor;
out vec4 ThroughUv0;
out vec4 ThroughUv1;
out vec4 ThroughUv2;
out vec4 ThroughUv3;
#if defined(VERTEX) && defined(TESSELLATED)
out vec3 ThroughLocal;
#endif

#endif

#if defined(VERTEX)

layout(location = 0) in vec3 InPosition;
layout(location = 1) in vec3 InNormal;
layout(location = 2) in vec4 InTangent;
layout(location = 3) in vec4 InColor;
layout(location = 4) in vec4 InUv0;
layout(location = 5) in vec4 InUv1;
layout(location = 6) in vec4 InUv2;
layout(location = 7) in vec4 InUv3;
#ifdef SKINNED
layout(location = 8) in ivec4 InBones;
layout(location = 9) in vec4 InWeights;
#endif
#ifdef SHAPED
layout(location = 10) in vec3 InOffset;
#endif

#if defined(SKINNED) || defined(INSTANCED)
// Returns a texel of the matrices of bones and instances, which take three texels each.
#ifdef NO_TEXTURE_BUFFERS
uniform sampler2D Matrices;
vec4 MatrixTexel(int at) { return texelFetch(Matrices, ivec2(at & 255, at >> 8), 0); }
#else
uniform highp samplerBuffer Matrices;
vec4 MatrixTexel(int at) { return texelFetch(Matrices, at); }
#endif
#endif

#ifdef SKINNED
// Returns for this instance the offset of its bones and the weight of its blend shape.
vec4 OwnBones() { return MatrixTexel(int(DrawValues[5].x) + gl_InstanceID); }
#endif

void AddBone(inout vec4 rows[3], int bone, float weight) {
#ifdef SKINNED
  int at = int(DrawValues[5].x) + gl_InstanceID + int(OwnBones().x) + 3 * bone;
  rows[0] += MatrixTexel(at) * weight;
  rows[1] += MatrixTexel(at + 1) * weight;
  rows[2] += MatrixTexel(at + 2) * weight;
#endif
}

// Returns the rows of this vertex's matrix from mesh to world.
vec4[3] RowsToWorld() {
  vec4 rows[3] = vec4[3](DrawValues[0], DrawValues[1], DrawValues[2]);
#ifdef SKINNED
  rows = vec4[3](vec4(0.0), vec4(0.0), vec4(0.0));
  AddBone(rows, InBones.x, InWeights.x);
  AddBone(rows, InBones.y, InWeights.y);
  AddBone(rows, InBones.z, InWeights.z);
  AddBone(rows, InBones.w, InWeights.w);
#endif
#ifdef INSTANCED
  int at = int(DrawValues[5].x) + 3 * gl_InstanceID;
  rows = vec4[3](MatrixTexel(at), MatrixTexel(at + 1), MatrixTexel(at + 2));
#endif
  return rows;
}

// Converts a direction of the mesh, such as one in its texture coordinates, to world space.
vec3 WayToWorld(vec3 way) {
  vec4 rows[3] = RowsToWorld();
  return vec3(dot(rows[0].xyz, way), dot(rows[1].xyz, way), dot(rows[2].xyz, way));
}

Vertex TakeVertex() {
  Vertex v;
  v.Local = InPosition;
#if defined(SHAPED) && defined(SKINNED)
  v.Local += InOffset * OwnBones().y;
#elif defined(SHAPED)
  v.Local += InOffset * DrawValues[5].y;
#endif
  vec4 rows[3] = RowsToWorld();
  vec4 local = vec4(v.Local, 1.0);
  v.World = vec3(dot(rows[0], local), dot(rows[1], local), dot(rows[2], local));

  // Transforms normals by the matrix's cofactors, which is correct for uneven scaling, too.
  vec3 a = rows[0].xyz, b = rows[1].xyz, c = rows[2].xyz;
  vec3 bc = cross(b, c), ca = cross(c, a), ab = cross(a, b);
  float side = dot(a, bc) < 0.0 ? -1.0 : 1.0;
  v.Normal = SafeNormal(vec3(dot(bc, InNormal), dot(ca, InNormal), dot(ab, InNormal)) * side);
  v.Tangent = vec4(SafeNormal(vec3(dot(a, InTangent.xyz), dot(b, InTangent.xyz), dot(c, InTangent.xyz))),
                   InTangent.w * side);
  v.Color = InColor;
  v.Uv0 = InUv0;
  v.Uv1 = InUv1;
  v.Uv2 = InUv2;
  v.Uv3 = InUv3;
  if (DrawValues[5].z > 0.5) {   // for the whole target: the most distant visible point
    vec4 far = ClipToWorld * vec4(InPosition.xy * 2.0 - 1.0, 1.0, 1.0);
    v.World = far.xyz / far.w;
  }
  return v;
}

vec4 ToClip(vec3 world) {
  return DrawValues[5].z > 0.5 ? vec4(InPosition.xy * 2.0 - 1.0, 1.0, 1.0) : WorldToClip * vec4(world, 1.0);
}

#elif defined(CONTROL)

layout(vertices = 3) out;

in vec3 ThroughLocal[];
in vec3 ThroughWorld[];
in vec3 ThroughNormal[];
in vec4 ThroughTangent[];
in vec4 ThroughColor[];
in vec4 ThroughUv0[];
in vec4 ThroughUv1[];
in vec4 ThroughUv2[];
in vec4 ThroughUv3[];

out Vertex Corner[];

// Returns into how many pieces (1 to 14) to divide an edge, so that they are about as long as `size` on the screen, in
// heights of the target. The number only depends on the edge, as there would be gaps between triangles otherwise.
float PiecesOf(vec3 from, vec3 to, float size) {
  float depth = max((WorldToClip * vec4((from + to) * 0.5, 1.0)).w, 1e-3);
  float zoom = length(vec3(WorldToClip[0].y, WorldToClip[1].y, WorldToClip[2].y)) * 0.5;
  return clamp(distance(from, to) * zoom / depth / max(size, 1e-6), 1.0, 14.0);
}

// True if the triangle is certainly outside the picture, even if its points still move by a tenth of its size.
bool IsOutOfView(vec3 a, vec3 b, vec3 c) {
  vec4 middle = WorldToClip * vec4((a + b + c) / 3.0, 1.0);
  float wide = 1.1 * max(distance(a, b), max(distance(b, c), distance(c, a)));
  vec3 reach = wide * vec3(length(vec3(WorldToClip[0].x, WorldToClip[1].x, WorldToClip[2].x)),
                           length(vec3(WorldToClip[0].y, WorldToClip[1].y, WorldToClip[2].y)),
                           length(vec3(WorldToClip[0].w, WorldToClip[1].w, WorldToClip[2].w)));
  return middle.w < -reach.z || any(greaterThan(abs(middle.xy), middle.ww + reach.xy + reach.z));
}

// For a @control stage: passes the triangle on and tells how to divide it. `size` is the greatest length of an edge on
// the screen; 0 means as small as possible. Triangles outside the picture are dropped.
void Split(float size) {
  int i = gl_InvocationID;
  Corner[gl_InvocationID] = Vertex(ThroughLocal[i], ThroughWorld[i], ThroughNormal[i], ThroughTangent[i], ThroughColor[i],
                     ThroughUv0[i], ThroughUv1[i], ThroughUv2[i], ThroughUv3[i]);
  vec3 a = ThroughWorld[0], b = ThroughWorld[1], c = ThroughWorld[2];
  bool seen = !IsOutOfView(a, b, c);
  gl_TessLevelOuter[0] = seen ? PiecesOf(b, c, size) : 0.0;
  gl_TessLevelOuter[1] = seen ? PiecesOf(c, a, size) : 0.0;
  gl_TessLevelOuter[2] = seen ? PiecesOf(a, b, size) : 0.0;
  gl_TessLevelInner[0] = max(gl_TessLevelOuter[0], max(gl_TessLevelOuter[1], gl_TessLevelOuter[2]));
}

#elif defined(EVALUATION)

layout(triangles, fractional_odd_spacing, ccw) in;   // keeps the order of the corners

in Vertex Corner[];

#define MIXED(part) (Corner[0].part * gl_TessCoord.x + Corner[1].part * gl_TessCoord.y + Corner[2].part * gl_TessCoord.z)

Vertex TakeVertex() {
  vec4 tangent = MIXED(Tangent);
  return Vertex(MIXED(Local), MIXED(World), SafeNormal(MIXED(Normal)), vec4(SafeNormal(tangent.xyz), tangent.w),
                MIXED(Color), MIXED(Uv0), MIXED(Uv1), MIXED(Uv2), MIXED(Uv3));
}

vec4 ToClip(vec3 world) { return WorldToClip * vec4(world, 1.0); }

#endif

#if defined(VERTEX) || defined(EVALUATION)

// Defined by shaders that pass on further values, which may depend on where Move has put the vertex.
void GiveMore(Vertex v);

void GiveVertex(Vertex v) {
  ThroughWorld = v.World;
  ThroughNormal = v.Normal;
  ThroughTangent = v.Tangent;
  ThroughColor = v.Color;
  ThroughUv0 = v.Uv0;
  ThroughUv1 = v.Uv1;
  ThroughUv2 = v.Uv2;
  ThroughUv3 = v.Uv3;
#if defined(VERTEX) && defined(TESSELLATED)
  ThroughLocal = v.Local;
#endif
  gl_Position = ToClip(v.World);
#if !defined(VERTEX) || !defined(TESSELLATED)   // tessellation is followed by other vertices
  GiveMore(v);
#endif
}

#elif defined(FRAGMENT)

in vec3 ThroughWorld;
in vec3 ThroughNormal;
in vec4 ThroughTangent;
in vec4 ThroughColor;
in vec4 ThroughUv0;
in vec4 ThroughUv1;
in vec4 ThroughUv2;
in vec4 ThroughUv3;

out vec4 Result;

Point TakePoint() {
  Point p;
  p.World = ThroughWorld;
  p.Front = gl_FrontFacing;
  p.Normal = SafeNormal(ThroughNormal) * (p.Front ? 1.0 : -1.0);
  p.Tangent = ThroughTangent;
  p.Color = ThroughColor;
  p.Uv0 = ThroughUv0;
  p.Uv1 = ThroughUv1;
  p.Uv2 = ThroughUv2;
  p.Uv3 = ThroughUv3;
  return p;
}

#endif
