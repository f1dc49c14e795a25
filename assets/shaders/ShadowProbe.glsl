// The shadows of an arena's scenery, for shaders with the keyword SHADOW_PROBES_ON. They come from a shadow map, which
// contains the depths that the sun sees, in two bytes each.
#ifdef SHADOW_PROBES_ON
uniform mat4 _shadowProbeProjection;
uniform sampler2D _shadowProbeMap;
uniform vec4 _PlanarShadowColor;
// The distances behind an object at which its shadow begins, and at which it has its full strength.
uniform vec4 _shadowProbeParameters;

vec3 InShadowProbe(vec3 world) { return (_shadowProbeProjection * vec4(world, 1.0)).xyz; }

// Returns the share of the light that reaches a point, for each colour. The point comes from InShadowProbe, and may be
// interpolated between vertices.
vec3 ShadeAt(vec3 place) {
    ivec2 size = textureSize(_shadowProbeMap, 0);
    vec2 at = (place.xy * 0.5 + 0.5) * vec2(size) - 0.5;
    ivec2 low = clamp(ivec2(floor(at)), ivec2(0), size - 2);
    vec2 share = clamp(at - vec2(low), 0.0, 1.0);
    const vec2 Unpack = vec2(1.0, 1.0 / 255.0);
    vec4 depths = vec4(dot(texelFetch(_shadowProbeMap, low, 0).rg, Unpack),
                       dot(texelFetch(_shadowProbeMap, low + ivec2(1, 0), 0).rg, Unpack),
                       dot(texelFetch(_shadowProbeMap, low + ivec2(0, 1), 0).rg, Unpack),
                       dot(texelFetch(_shadowProbeMap, low + ivec2(1, 1), 0).rg, Unpack));
    vec4 behind = place.z - (depths * 2.0 - 1.0);
    vec4 shadow = smoothstep(_shadowProbeParameters.x, _shadowProbeParameters.y, behind);
    vec2 row = mix(shadow.xz, shadow.yw, share.x);
    float strength = mix(row.x, row.y, share.y) * _PlanarShadowColor.a;
    return mix(vec3(1.0), _PlanarShadowColor.rgb, strength);
}
#else
vec3 InShadowProbe(vec3 world) { return vec3(0.0); }
vec3 ShadeAt(vec3 place) { return vec3(1.0); }
#endif
