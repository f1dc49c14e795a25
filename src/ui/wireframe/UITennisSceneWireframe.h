#pragma once

#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

// The client's wireframe, which can also show that a connection was lost.
class UITennisSceneWireframe final : public Marrowvale::UI::SceneWireframe {
public:
    using SceneWireframe::SceneWireframe;

    UIConnectionUIHandler connectionHandler{factory, Window()};

    // A requester that has finished loading needs no retry, so drop its connection error.
    void DismissLoading(const std::string& requester, std::function<void()> completion = {}) override {
        connectionHandler.CancelConnectionError(requester);
        SceneWireframe::DismissLoading(requester, std::move(completion));
    }
    void Destroy() override {
        connectionHandler.DismissConnectionErrorPopUp();
        SceneWireframe::Destroy();
    }
};
