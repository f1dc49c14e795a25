// A flag in the wind. u is the distance from the mast, and v is different for each flag.
#pragma include Light
#pragma pass cull=off
#ifdef VERTEX
uniform vec4 _Color;
out vec3 shade;
void main() {
    float wave = _Time.y * 4.0 - uv.x * 5.0 + uv.y * 40.0;
    vec3 place = position + vec3(-0.10 * uv.x, 0.10 * sin(wave * 0.7), 0.28 * sin(wave)) * uv.x;
    shade = Correct(color.rgb * _Color.rgb * LightOn(vec3(0.0, 0.8, -0.6)) * (0.88 + 0.12 * cos(wave)));
    gl_Position = _ViewProjection * _ObjectToWorld * vec4(place, 1.0);
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
