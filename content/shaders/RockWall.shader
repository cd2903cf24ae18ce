// A wall of rock. Uv0: texture coordinates for both rock textures, whose alpha is the height. Colour: amount of algae,
// brightness (lower in recesses), unused, share of the second texture.
@property texture _MainTex0 white
@property texture _BumpMap0 flat
@property texture _MainTex1 white
@property texture _BumpMap1 flat
@property texture _MainTex2 clear   // algae
@property float _MainTex2Scale 1
@property texture _MossTex clear
@property float _MossPower 0
@property texture _MossTex2 clear
@property float _MossPower2 0
#define FAINT_SHADOWS   // so few samples are enough: see look.Open
@include lit
#ifdef FRAGMENT
vec3 Film(vec3 color, vec4 film, float power, float height, float up) {
  return mix(color, film.rgb, clamp(power * (0.4 + film.a) * smoothstep(-0.6, 0.7, up) - 0.35 * height, 0.0, 0.95));
}
#endif
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 a = texture(_MainTex0, p.Uv0.xy), b = texture(_MainTex1, p.Uv0.zw);
  // The texture with the greater height wins, so that the transition follows the structure of the rock.
  float share = smoothstep(-0.12, 0.12, b.a - a.a + 2.2 * (p.Color.a - 0.5));
  vec4 rock = mix(a, b, share);
  vec3 bump = mix(texture(_BumpMap0, p.Uv0.xy).xyz, texture(_BumpMap1, p.Uv0.zw).xyz, share);
  vec3 face = SafeNormal(cross(dFdx(p.World), dFdy(p.World)));   // the triangle's own normal, for sharp edges
  face *= sign(dot(face, p.Normal)) * smoothstep(0.4, 0.8, abs(face.z));   // joints stay smooth
  p.Normal = SafeNormal(p.Normal + 0.4 * face);
  look.Normal = TangentNormal(p, vec4(bump, 1.0));
  vec3 color = rock.rgb * p.Color.g * mix(0.75, 1.08, rock.a);
  float up = look.Normal.y;
  color = Film(color, texture(_MainTex2, p.Uv0.xy * _MainTex2Scale), p.Color.r, rock.a, up);
  color = Film(color, texture(_MossTex, p.Uv0.xy * 0.7), _MossPower, rock.a, up);
  color = Film(color, texture(_MossTex2, p.Uv0.xy * 0.7), _MossPower2, rock.a, up);
  look.Color = vec4(color, 1.0);
  look.Normal = SafeNormal(look.Normal + vec3(0.0, 0.35, 0.0));   // the lamp is wide and in front of the wall
  look.Shine = 0.04;
  look.Open = 0.25;   // weak, as it would otherwise be in its own shadow
#endif
}
