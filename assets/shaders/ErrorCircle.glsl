// The circle in which a stroke will land. It is densest where the ball is most likely to land, and a larger
// _PolarSizeMultiplier makes that area smaller.
// _RIM: draws little more than the edge of the circle.
// _OUT: draws only the part outside _Inbounds, which contains the smallest x and z and the largest x and z of the area
// that is in bounds.
// _NET: draws the part that the net blocks. _Fill is the share of the circle's depth that is blocked, starting at the
// net.
#pragma keywords _RIM _OUT _NET
#pragma queue 2561
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
out vec2 place;
out vec2 ground;
void main() {
    place = uv * 2.0 - 1.0;
    ground = WorldPosition().xz;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform vec4 _Tint, _Inbounds;
uniform float _PolarSizeMultiplier, _Fill;
in vec2 place;
in vec2 ground;
void main() {
    float away = length(place), pixel = fwidth(away);
    float shown = _Tint.a * clamp((1.0 - away) / pixel + 0.5, 0.0, 1.0);
#ifdef _NET
    vec2 mesh = abs(fract(place * 9.0) - 0.5);
    shown *= step(place.y, _Fill * 2.0 - 1.0) * step(0.001, _Fill);
    fragment = vec4(_Tint.rgb, shown * mix(0.35, 0.95, step(0.36, max(mesh.x, mesh.y))));
#else
    float rim = clamp((away - 0.93) / pixel + 0.5, 0.0, 1.0);
    float dense = 0.25 + 0.45 * exp(-away * away * _PolarSizeMultiplier * 2.0);
#ifdef _RIM
    dense = 0.12;
#endif
#ifdef _OUT
    vec2 counts = step(_Inbounds.xy, ground) * step(ground, _Inbounds.zw);
    shown *= 1.0 - counts.x * counts.y;
    dense += 0.2;
    // The area is striped, because its red is similar to clay, and to the green of grass for colour-blind players.
    float across = abs(fract((ground.x + ground.y) * 1.4) - 0.5);
    rim = max(rim, clamp((across - 0.25) / fwidth(across) + 0.5, 0.0, 1.0) * 0.8);
#endif
    fragment = vec4(mix(_Tint.rgb, vec3(1.0), rim * 0.6), shown * max(dense, rim));
#endif
}
#endif
