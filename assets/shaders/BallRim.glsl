// The dark rim of a ball, which makes it stand out from light ground. Add this as a second material to the ball.
#pragma pass cull=front
#ifdef VERTEX
uniform float _Rim;  // 1 to show the rim, 0 to hide it
void main() {
    vec4 world = WorldPosition();
    // Near the camera, the rim gets thinner, so that it's never wider in the picture than from afar.
    float width = _Rim * min(0.03, 0.0025 * (_ViewProjection * world).w);
    gl_Position = _ViewProjection * vec4(world.xyz + WorldNormal() * width, 1.0);
}
#endif
#ifdef FRAGMENT
void main() { fragment = vec4(0.07, 0.11, 0.33, 1.0); }
#endif
