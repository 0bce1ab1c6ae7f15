/*
 * Subscribes to the backend's cheat topic and runs the action registered under the name in each
 * message. A message passes the toggle, then the check for an empty name, then the lookup, and
 * only a known name has an effect.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Cheats;

/// <summary>The name of a cheat that the backend asks for.</summary>
public sealed record BackendCheatMessage(string? Message);

/// <summary>Lets the backend set off cheats in a running game, for those who test it.</summary>
public sealed class BackendCheatsListenerService(
    IWebSocketChannelService channel, IVedevIvuveForceAllCellsClearedService board, IConfigDefaultsService configDefaults, ILogger logger) : IListener
{
    private const string LogTag = "BackendCheats";

    /// <summary>
    /// Names are matched exactly, including case. A new cheat needs only an entry here.
    /// </summary>
    private readonly Dictionary<string, Action> _cheatHandlers = new() { ["MergeAllTiles"] = board.ForceClearAllCells };

    public void Listen(Subscriptions signals) => signals.OnTopic<BackendCheatMessage>(channel, WebSocketConst.BackendCheatsTopic, OnBackendCheatReceived);

    private void OnBackendCheatReceived(BackendCheatMessage cheat)
    {
        // Asked for each message, so a changed toggle takes effect without subscribing again.
        if (!configDefaults.GetToggle("use_be_cheats", false))
        {
            logger.Info("Received backend cheat but 'use_be_cheats' toggle is disabled", LogTag);
            return;
        }

        // Also keeps null from the lookup below, which would throw on it.
        if (string.IsNullOrEmpty(cheat.Message))
            return;

        if (_cheatHandlers.TryGetValue(cheat.Message, out var run))
            run();
        else
            logger.Error($"Received unknown backend cheat '{cheat.Message}'", LogTag);
    }
}

[RootInstaller]
public sealed class BackendCheatsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<BackendCheatsListenerService>().AsInterfaces();
}
