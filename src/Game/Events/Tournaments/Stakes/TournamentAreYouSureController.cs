using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.Leaving.Contents;

namespace Oravine.Game.Events.Tournaments.Stakes;

/// <summary>An event's say in the older screen of a lost level: the multiplier that leaving would cost.</summary>
public interface ITournamentAreYouSureController
{
    bool ShouldDisplay();

    /// <summary>None until they are loaded.</summary>
    AreYouSureAssets? GetAreYouSureAssets();

    /// <summary>The warning is shown.</summary>
    void Activate();

    void LoadAsset();

    void Deinitialize();

    int GetMultiplier();
}

/// <inheritdoc cref="ITournamentAreYouSureController"/>
public sealed class TournamentAreYouSureController(
    string id, IAssetManager assetManager, IGenericProgressService progress, TournamentLiveOpViewController views, ITournamentStatesProvider states)
    : ITournamentAreYouSureController
{
    private AreYouSureAssets? _areYouSureAssets;
    private bool _isDeinitialized;

    public bool ShouldDisplay() => !_isDeinitialized && progress.GetData(id) is { Config: not null, State.MissionIndex: >= 1 }
        && states.CurrentUserLeaderboardStateData is { Status: LeaderboardUserStatus.Started, IsFinal: false };

    public int GetMultiplier() =>
        progress.GetData(id) is { Config.Missions: { } missions, State: { } state } ? missions.ElementAtOrDefault(state.MissionIndex)?.PointsMultiplier ?? 1 : 1;

    public AreYouSureAssets? GetAreYouSureAssets() => _areYouSureAssets;

    public void Activate() => TournamentAnalyticTriggerType.AreYouSurePopupDisplayed.Raise(id);

    public void LoadAsset() => Load().Forget(TournamentLiveOpConst.Tournament);

    public void Deinitialize()
    {
        _isDeinitialized = true;
        assetManager.Release(_areYouSureAssets?.sprite);
        _areYouSureAssets = null;
    }

    private async Task Load()
    {
        _areYouSureAssets = await views.GetAreYouSureAssets();
        if (_isDeinitialized)
            Deinitialize();
    }
}

/// <summary>Warns that leaving the level costs a multiplier. Of several events, chance picks one.</summary>
public sealed class TournamentFailScreenContent : FailScreenContent
{
    private const string DefaultKey = "TOURNAMENT_LEAVING_COSTS_MULTIPLIER";

    private readonly Picture _image = new("icons/cup", "Event") { Size = new(280), Offset = new(-110, 0), KeepShape = true };
    private readonly Label _multiplierText = new(name: "Multiplier") { Size = new(300, 160), Offset = new(170, 0), Style = Lettering.On(Tone.Orange, 130) };
    private ILiveOpsService _liveOps = null!;
    private ITournamentAreYouSureController? _controller;

    public TournamentFailScreenContent() : base(nameof(TournamentFailScreenContent)) => Showcase.Content = [_image, _multiplierText];

    [Inject]
    public void Inject(ILiveOpsService liveOps) => _liveOps = liveOps;

    public override bool ShouldDisplay()
    {
        var willing = _liveOps.GetActiveEvents<TournamentLiveOp>().Select(each => each.AreYouSureController).Where(each => each?.ShouldDisplay() == true).ToList();
        return (_controller = willing.Count == 0 ? null : willing[Dice.Apart.Next(willing.Count)]) != null;
    }

    public override void Activate()
    {
        _controller!.Activate();
        var assets = _controller.GetAreYouSureAssets();
        if (assets != null)
            _image.Sprite = assets.sprite;
        else
            _image.Art = "icons/cup";
        Message.SetLocalization(assets?.descriptionKey ?? DefaultKey, Text.Of(DefaultKey).ToString());
        _multiplierText.Text = $"x{_controller.GetMultiplier()}";
        base.Activate();
    }
}
