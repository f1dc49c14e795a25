#pragma once

#include <string>
#include <vector>

#include "stage/rendering/IGraphics.h"

namespace Platform {

// Graphics for tests and for machines without a graphics card. Instead of drawing anything, it records the draw calls
// of the latest frame.
class RecordedGraphics final : public IGraphics {
public:
    struct RecordedCall {
        std::string mesh, material, shader;
        Vector3 position;
        uint32_t triangles = 0;
        int order = 0;
        std::optional<Rect> clip;
        bool skinned = false;
        ShaderValues values;  // values of the renderer, without those of its material
        ShaderValues light;

        friend bool operator==(const RecordedCall& call, std::string_view mesh) { return call.mesh == mesh; }
    };
    struct RecordedPass {
        std::string target;  // name of the texture, or empty for the screen
        Rect viewport;
        CameraClear clear{};
        std::vector<RecordedCall> calls;
    };

    const std::vector<RecordedPass>& Frame() const { return frame; }
    // Returns the names of all shaders that Prepare was called for.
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
