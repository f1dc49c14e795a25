#pragma once

#include <string>
#include <vector>

#include "stage/rendering/IGraphics.h"

namespace Platform {

// Draws nothing and keeps what the latest frame would have shown, for tests and for machines without graphics.
class RecordedGraphics final : public IGraphics {
public:
    struct RecordedCall {
        std::string mesh, material, shader;
        Vector3 position;
        uint32_t triangles = 0;
        int order = 0;
        std::optional<Rect> clip;
        bool skinned = false;
        ShaderValues values;  // the renderer's own
        ShaderValues light;

        friend bool operator==(const RecordedCall& call, std::string_view mesh) { return call.mesh == mesh; }
    };
    struct RecordedPass {
        std::string target;  // empty: the screen
        Rect viewport;
        CameraClear clear{};
        std::vector<RecordedCall> calls;
    };

    const std::vector<RecordedPass>& Frame() const { return frame; }
    // The names of the shaders that were made ready.
    const std::vector<std::string>& Prepared() const { return prepared; }

    void BeginPass(const RenderPass& pass) override;
    void Draw(const DrawCall& call, const GlobalValues& globals) override;
    void Prepare(const Shader& shader, uint32_t, bool) override { prepared.push_back(shader.name); }
    void Present() override;
    Image Read(const RenderTexture* target, int width, int height) override { return Image(width, height); }

private:
    std::vector<RecordedPass> frame, drawing;
    std::vector<std::string> prepared;
};

}  // namespace Platform
