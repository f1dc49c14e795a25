// The shadow of a mesh on level ground. Add this as a second material to the object that casts the shadow.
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
uniform float _ShadowSoftness;  // how much weaker the shadow is, from 0 to 1
void main() {
    fragment = vec4(mix(vec3(1.0), _PlanarShadowColor.rgb, _PlanarShadowColor.a * (1.0 - _ShadowSoftness)), 1.0);
}
#endif
