using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Views.Races;
using Oravine.Game.Events.Tournaments.Views.StreakQuests;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The place at the foot of a pop-up before a level where a race or a streak quest shows its banner.</summary>
/// <param name="context">The pop-up's name, for the log.</param>
public sealed class PreLevelBottomBanner(string context) : Component
{
    private const string Race = "race";
    private const string StreakQuest = "streak_quest";
    private const string Source = "PreLevel";

    private static readonly string[] EventTypes = [Race, StreakQuest];

    private readonly Subscriptions _subscriptions = new();

    private ITournamentPreLevelProvider _provider = null!;
    private IAssetManager _assets = null!;
    private CancellationTokenSource _loading = new();
    private string? _activeBottomBannerEventId;
    private SceneObject? _banner;

    /// <summary>What the pop-up places; it takes no room without a banner.</summary>
    public Element Build() => new Column(0, "Event banner") { Active = false, Content = [this] };

    [Inject]
    public void Inject(ITournamentPreLevelProvider provider, IAssetManager assets) => (_provider, _assets) = (provider, assets);

    /// <summary>Where the player stands in the first of these events, whether it shows a banner or not.</summary>
    public Dictionary<string, object?>? GetRacePreLevelAnalytics()
    {
        if (_provider.GetActiveEvents(EventTypes) is not [var first, ..])
            return null;
        var standing = first.TournamentViewDataController.CreateLeaderboardPopupViewData(Source);
        return new()
        {
            ["event_id"] = first.EventId, ["sub_type"] = standing.EventSubType, ["points_balance"] = standing.PlayerScore,
            ["rank"] = standing.CurrentRank, ["index"] = standing.CurrentRound, ["user_index"] = standing.PlayedRounds,
        };
    }

    /// <summary>Shows the banner of the first event that wants one, and keeps it up with the player's score.</summary>
    public async Task UpdatePreLevelBottomContainer()
    {
        if (_provider.GetActiveEvents(EventTypes) is not { } events)
            return;
        if (events.Find(entry => entry.ShouldShowAction()) is not { } shown)
        {
            Clear();
            return;
        }

        var isNew = shown.EventId != _activeBottomBannerEventId;
        if (isNew && !await Instantiate(shown) || _banner == null)
            return;

        if (shown.EventType == Race)
            _banner.Get<RacePreLevelParticipants>()!.HandleLeaderboardEntries(shown.TournamentViewDataController.CreateLeaderboardPopupViewData(Source));
        else
            _banner.Get<CrocPreLevelBanner>()!.Initialize(shown.EventId);
        if (isNew || shown.EventType == StreakQuest)
            SignalBus.Get<TournamentAnalyticTriggerSignal>().Invoke(new(shown.EventId, TournamentAnalyticTriggerType.PreLevelBannerDisplayed, "pre_level"));
    }

    /// <summary>Takes the banner away, also one that is still on its way.</summary>
    public void Clear()
    {
        _loading.Cancel();
        _subscriptions.Clear();
        if (_banner != null)
            _assets.Release(_banner);
        (_banner, _activeBottomBannerEventId, Owner.Active) = (null, null, false);
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    private async Task<bool> Instantiate(PreLevelProviderData shown)
    {
        Clear();
        (_loading, _activeBottomBannerEventId) = (new(), shown.EventId);
        var token = _loading.Token;
        _subscriptions
            .On(SignalBus.Get<TournamentUserScoreChanged>(), shown.EventId, () => UpdatePreLevelBottomContainer().Forget())
            .On(SignalBus.Get<LiveOpAbortSignal>(), shown.EventId, Clear);
        if ((await _assets.InstantiateAsync(shown.ViewController.PreLevelAsset, new(context), Owner, token)).Result is not { } banner)
            return false;

        var fits = shown.EventType == Race ? banner.Get<RacePreLevelParticipants>() != null : banner.Get<CrocPreLevelBanner>() != null;
        if (token.IsCancellationRequested || !fits)
        {
            _assets.Release(banner);
            return false;
        }

        (_banner, Owner.Active) = (banner, true);
        return true;
    }
}
