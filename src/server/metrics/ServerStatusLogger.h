#pragma once

#include "net/server/IMetricsReporter.h"
#include "platform/loop/CoroutineUtil.h"
#include "server/router/MatchRouter.h"

namespace Server {

// Reports how busy the server is, every ten seconds.
class ServerStatusLogger {
public:
    // What it is given must outlive it.
    ServerStatusLogger(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, const IGameServer& server,
                       const MatchRouter& router, IMetricsReporter& metrics, IMetricsReporter::Tags tags)
        : engine(engine), coroutines(coroutines), server(server), router(router), metrics(metrics), tags(tags) {}
    ServerStatusLogger(const ServerStatusLogger&) = delete;
    ~ServerStatusLogger() { coroutines.StopCoroutine(routine); }

    void Start() { routine = coroutines.StartCoroutine(Report()); }

private:
    Platform::Task<> Report();

    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const IGameServer& server;
    const MatchRouter& router;
    IMetricsReporter& metrics;
    const IMetricsReporter::Tags tags;
    Platform::RoutineHandle routine;
};

}  // namespace Server
