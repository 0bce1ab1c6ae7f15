using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.League;

/// <summary>Hosts the weekly pass and the live side of the league, whose leaderboards it fetches when the game starts and whenever the player comes back to it.</summary>
public sealed class LiveEventManager(
    QiroMasterController qiroMasterController, ILevelDifficultyService levelDifficulties, LiveEventAnalyticsService analytics, Lazy<IQiroPassController> qiroPass,
    Container services) : IListener
{
    private bool _isAwake;

    public QiroMasterController QiroMasterController => qiroMasterController;

    /// <summary>Stands from the first question on, at the latest when the game has loaded.</summary>
    public IQiroPassController QiroPass => qiroPass.Value;

    public void Listen(Subscriptions signals) => signals
        .On<AppLoadedSignal>(OnAppLoaded)
        .On(SignalBus.Get<OnApplicationFocusSignal>(), OnApplicationFocus);

    public void UpdateQiroMasterLeaderboards(bool isSuccessful)
    {
        if (isSuccessful)
            ReturnFromBackground();
    }

    public void ReturnFromBackground() => services.Create<UpdateLeaderBoardsCommand>().Execute();

    private void OnAppLoaded()
    {
        _isAwake = true;
        levelDifficulties.SetIQiroMasterProgress(qiroMasterController);
        QiroPass.UpdateInfo();
        services.Create<SyncQiroMasterCollectibleCommand>().Execute();
        services.Create<UpdateLeaderBoardsCommand>().Execute();
        analytics.SendQiroMasterBlockJourney();
    }

    private void OnApplicationFocus(bool hasFocus)
    {
        // The window is focused before the player has signed in.
        if (hasFocus && _isAwake)
            ReturnFromBackground();
    }
}
