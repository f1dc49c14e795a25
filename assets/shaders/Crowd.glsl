// Spectators. u is a random phase for each spectator, and v is the height above the seat. The alpha of the vertex
// colours marks the hands. Spectators sway until they react to the match. _CustomAnimParams describes the reaction: its
// start time, 1 divided by its duration, and its number as a share of the eight animations.
#pragma include Light
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _LightmapColor;  // the light on the stand around the spectators
// The animation between reactions, in the same format as _CustomAnimParams: swaying, or leaning from side to side.
uniform vec4 _IdleAnimParams;
uniform vec4 _CustomAnimParams;
uniform vec4 _TintColor;  // alpha: the brightness of this block of spectators
uniform float _LoopCustomAnimation;
out vec3 shade;

const float ClappingSit = 2.0, ClappingStand = 3.0, Leaning = 4.0;

void main() {
    float own = uv.x * 6.2832, height = uv.y;
    float leans = step(0.06, _IdleAnimParams.z);
    float sway = sin((_Time.y + _IdleAnimParams.x) * (1.2 - 0.4 * leans + uv.x) + own) * height;
    vec3 move = vec3(sway * (0.06 + 0.03 * leans), abs(sway) * 0.03, 0.0);

    float played = (_Time.y - _CustomAnimParams.x - uv.x * 0.4) * _CustomAnimParams.y;
    if (_CustomAnimParams.y > 0.0 && played > 0.0 && (played < 1.0 || _LoopCustomAnimation > 0.0)) {
        float reaction = floor(_CustomAnimParams.z * 8.0 + 0.5);
        float strength = smoothstep(0.0, 0.12, played);
        if (_LoopCustomAnimation == 0.0) strength *= 1.0 - smoothstep(0.82, 1.0, played);
        float hand = color.a < 0.4 ? -1.0 : color.a < 0.8 ? 1.0 : 0.0;
        if (reaction == ClappingSit || reaction == ClappingStand) {
            float apart = abs(sin(_Time.y * (9.0 + 3.0 * uv.x) + own));
            move += strength * vec3(hand * (0.12 - 0.10 * apart), abs(hand) * 0.20, 0.0);
        }
        if (reaction == ClappingStand) {
            // Spectators get up from their seats, and jump now and then.
            float jump = max(sin(_Time.y * (5.0 + uv.x) + own * 3.0), 0.0);
            move.y += strength * (min(height * 2.0, 1.0) * 0.30 + jump * 0.16);
        }
        if (reaction == Leaning) move.z += strength * height * 0.25;
    }
    vec4 world = _ObjectToWorld * vec4(position + move, 1.0);
    shade = Correct(color.rgb * _Color.rgb * _LightmapColor.rgb * LightOn(WorldNormal())) * (0.96 + 0.08 * _TintColor.a);
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
