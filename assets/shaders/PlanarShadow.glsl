// The shadow of its mesh on level ground. A second material of what throws it.
#pragma queue 2500
#pragma pass blend=multiply cull=off depthWrite=off oncePerPixel=on
#ifdef VERTEX
uniform vec4 _LightDirection;
uniform float _PlanarShadowHeight;
void main() {
    vec3 world = WorldPosition().xyz;
    world -= _LightDirection.xyz * ((world.y - _PlanarShadowHeight) / max(_LightDirection.y, 0.1));
    gl_Position = _ViewProjection * vec4(world.x, _PlanarShadowHeight, world.z, 1.0);
}
#endif
#ifdef FRAGMENT
uniform vec4 _PlanarShadowColor;
uniform float _ShadowSoftness;  // the share of its strength that it lacks
void main() {
    fragment = vec4(mix(vec3(1.0), _PlanarShadowColor.rgb, _PlanarShadowColor.a * (1.0 - _ShadowSoftness)), 1.0);
}
#endif
