// Unlit, transparent pictures. With _DOT, soft dots or rings that need no texture.
#pragma keywords _DOT
#pragma queue 3000
#pragma pass blend=premultiplied cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
out vec2 point;
out vec4 tint;
void main() {
    point = uv;
    tint = color * _Color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Glow;  // 1: adds its light; 0: covers what is behind
uniform float _Hollow;  // size of the hole in a dot, from 0 to 1
in vec2 point;
in vec4 tint;
void main() {
#ifdef _DOT
    float away = 2.0 * length(point - 0.5);
    float inside = clamp(1.0 - away, 0.0, 1.0);
    if (_Hollow > 0.0) inside = clamp(1.0 - 2.0 * abs((away - _Hollow) / (1.0 - _Hollow) - 0.5), 0.0, 1.0);
    vec4 picture = vec4(1.0, 1.0, 1.0, inside * inside * (3.0 - 2.0 * inside));
#else
    vec4 picture = texture(_MainTex, point);
#endif
    picture *= tint;
    fragment = vec4(picture.rgb * picture.a, picture.a * (1.0 - _Glow));
}
#endif
