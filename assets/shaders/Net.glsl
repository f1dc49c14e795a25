// The cords of a net. u and v are metres along the net and upwards. In the distance, where single cords are too small
// to see, the net becomes an even veil.
#pragma include Light
#pragma queue 3000
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
// The bulge in the net: its x and y, its depth, and its radius (see Cloth).
uniform vec4 _Push;
out vec2 cloth;
out vec3 shade;
void main() {
    cloth = uv;
    float near = clamp(1.0 - distance(position.xy, _Push.xy) / max(_Push.w, 0.001), 0.0, 1.0);
    vec4 bent = vec4(position, 1.0);
    bent.z += _Push.z * near * near * (3.0 - 2.0 * near);
    shade = Correct(color.rgb * _Color.rgb * LightOn(vec3(0.0, 1.0, 0.0)));
    gl_Position = _ViewProjection * _ObjectToWorld * bent;
}
#endif
#ifdef FRAGMENT
in vec2 cloth;
in vec3 shade;
uniform float _MeshSize;
const float Cord = 0.16;  // width of a cord, as a share of a mesh
void main() {
    vec2 cells = cloth / _MeshSize;
    vec2 footprint = max(fwidth(cells), 1e-4);
    vec2 distance = abs(fract(cells) - 0.5);
    vec2 cords = clamp((distance - 0.5 + Cord) / footprint + 0.5, 0.0, 1.0);
    vec2 seen = mix(cords, vec2(Cord * 2.0), clamp(footprint * 1.5 - 0.25, 0.0, 1.0));
    fragment = vec4(shade, 1.0 - (1.0 - seen.x) * (1.0 - seen.y));
}
#endif
