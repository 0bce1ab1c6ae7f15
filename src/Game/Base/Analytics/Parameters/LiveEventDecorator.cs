/*
 * Wraps the common decorator: it lets that one fill the event, then adds payment, league and life
 * values from the player's data. The installer below binds this class as the decorator that others
 * receive, while the inner one is bound only as itself.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Parameters;

/// <summary>Adds to the common parameters what live events are tuned by: whether the player pays, and the place in the league.</summary>
public sealed class LiveEventDecorator(GameAnalyticsEventDecorator inner, ParameterSources features) : IAnalyticsEventDecorator
{
    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
        // Goes first, so a parameter added below under the same name would win over the common
        // one.
        inner.DecorateEvent(analyticsEvent);
        if (AnalyticsWrapperSender.Instance.IsLocalDataLoaded)
        {
            analyticsEvent
                .AddParam("paying_user", Player.PayingUser.ToAnalyticsBool())
                .AddParam("block_id", Player.QiroMasterCurrentBlockId())
                .AddParam("is_in_leaderboard", Player.QiroMasterInLeaderboard().ToAnalyticsBool())
                .AddParam("is_in_limitless_life", LifeSystemData.IsInLimitlessLife().ToAnalyticsBool());
            features.Add(analyticsEvent, ParameterGroup.WinStreak);
        }

        // Stands outside the check, so a source of this group must cope with player data that are
        // not loaded yet.
        features.Add(analyticsEvent, ParameterGroup.LastLeagueBlock);
    }
}

[RootInstaller]
public sealed class CommonParametersInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ParameterSources>();
        bind.Single<GameAnalyticsEventDecorator>();
        // Bound by the interface alone; the inner decorator must not be, or requests for the
        // interface would have two candidates.
        bind.Single<LiveEventDecorator>().As<IAnalyticsEventDecorator>();
    }
}
