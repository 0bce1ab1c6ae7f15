using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>The win screen's card of the next unlock. When the win reaches it, it is announced and ticked, and the card of the next slides in.</summary>
public sealed class WinScreenFeatureProgressController : Element
{
    private const string Tag = "WinScreenFeatureProgressController";
    private const float SlideSeconds = 0.45f;
    private const float SlideWay = 700;

    private readonly Slot _featureUnlockImageHolder = new("Current") { Size = new(210) };
    private readonly Slot _nextFeatureUnlockImageHolder = new("Next") { Size = new(210) };
    private readonly Slot _previousFeatureUnlockImageHolder = new("Previous") { Anchor = Side.Left, Offset = new(14, 4), Size = new(104) };
    private readonly RewardPanel _card;
    private readonly RewardPanel _nextCard;
    private readonly ProgressBarComponent _featureUnlockProgress;
    private readonly ProgressBarComponent _nextFeatureUnlockProgress;
    private readonly Scenario _showCheckMarkScenario;
    private readonly Scenario _progressBarSlideScenario;
    private ILogger _logger = null!;
    private IPopupService _popups = null!;
    private TeamsConfiguration _teams = null!;
    private WinScreenFeatureProgressData? _data;
    private bool _isTeamsImpressionSent;

    public WinScreenFeatureProgressController() : base("Unlock")
    {
        Size = new(850, 208);
        _card = new(default, _featureUnlockImageHolder) { Name = "Current unlock" };
        _nextCard = new(default, _nextFeatureUnlockImageHolder) { Name = "Next unlock", Active = false };
        _card.Bar.Add(_previousFeatureUnlockImageHolder);
        (_featureUnlockProgress, _nextFeatureUnlockProgress) = (new CountedProgressBar(_card.Bar), new CountedProgressBar(_nextCard.Bar));
        var checkMark = Marks.Tick(116);
        checkMark.Active = false;
        _card.Add(checkMark);
        _showCheckMarkScenario = new() { _ => Tick(checkMark), _ => Tween.Call(0.2f).Unscaled() };
        _progressBarSlideScenario = new() { _ => Slide() };
        Content = [_card, _nextCard, _showCheckMarkScenario, _progressBarSlideScenario];
    }

    [Inject]
    public void Inject(ILogger logger, IPopupService popups, TeamsConfiguration teams) => (_logger, _popups, _teams) = (logger, popups, teams);

    public void Initialize(WinScreenFeatureProgressData? data)
    {
        if (data == null)
        {
            _logger.Error("WinScreenFeatureProgressData is null, feature progress won't be shown", Tag);
            return;
        }

        (_data, _isTeamsImpressionSent) = (data, false);
        _featureUnlockProgress.SetProgress(data.CurrentFeatureProgress - 1, 0, data.CurrentFeatureTarget);
        Show(data.CurrentFeatureTypeToViewData!, _card, _featureUnlockImageHolder);
        if (data.ShouldShowPreviousFeatureProgress)
            data.PreviousFeatureTypeToViewData!.Instantiate(_previousFeatureUnlockImageHolder);
    }

    public async Task ShowProgressAsync()
    {
        if (_data is not { } data)
            return;
        TrackTeamsImpression(data.CurrentFeatureName, _featureUnlockImageHolder, data.CurrentFeatureProgressCompleted ? "unlocked" : "progress");
        await _featureUnlockProgress.ShowProgressAsync(data.CurrentFeatureProgress - 1, data.CurrentFeatureProgress, 0, data.CurrentFeatureTarget);
        if (!data.CurrentFeatureProgressCompleted)
            return;
        await ShowFeatureUnlockedPopup(data);
        await _showCheckMarkScenario.ExecuteCommandsSafe();
        if (data.ShouldShowNextFeatureProgress && !IsDestroyed)
            await ShowNextFeatureToUnlock(data);
    }

    private static Tween Tick(Picture checkMark)
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived);
        checkMark.Active = true;
        return checkMark.PopIn(0.3f);
    }

    private static void Show(FeatureUnlockTypeToView unlock, RewardPanel card, Element holder)
    {
        card.Title.Text = Text.Of("level_complete_unlock_next", "Next: {0}", unlock.GetHeader().ToString());
        var picture = unlock.Instantiate(holder);
        if (unlock.FeatureUnlockKey == FeatureUnlockNames.Teams)
            picture.Size = new(160);
    }

    private Sequence Slide()
    {
        (_nextCard.Active, _nextCard.Alpha, _nextCard.Offset) = (true, 0, new(SlideWay, 0));
        return new Sequence()
            .Append(_card.SlideTo(new(-SlideWay, 0), SlideSeconds).Ease(Ease.InOutCubic))
            .Join(_card.FadeTo(0, SlideSeconds / 2))
            .Join(_nextCard.SlideTo(default, SlideSeconds).Ease(Ease.OutBack))
            .Join(_nextCard.FadeTo(1, SlideSeconds / 2))
            .Unscaled().Of(this);
    }

    private async Task ShowFeatureUnlockedPopup(WinScreenFeatureProgressData data)
    {
        var view = data.CurrentFeatureName == FeatureUnlockNames.JourneyChest
            ? await _popups.ShowAsync(
                new ResourceAsset(LevelChestPopupView.JourneyAsset), new WinScreenLevelChestData((0, 0), ContentChestData.GetPreviousBlockStepGiftData(isOffSeason: false)))
            : await _popups.ShowAsync(new ResourceAsset(FeatureUnlockPopupView.Asset), data);
        if (view == null)
            _logger.Error($"FeatureUnlockPopup view is null. Current feature name: {data.CurrentFeatureName}", Tag);
        else
            await view.WhenClosed();
    }

    private async Task ShowNextFeatureToUnlock(WinScreenFeatureProgressData data)
    {
        _nextFeatureUnlockProgress.SetProgress(0, 0, data.NextFeatureTarget);
        if (data.NextFeatureTypeToViewData is not { FeatureUnlockView: not null } next)
        {
            _logger.Error($"The next feature unlock view is null. Next feature name: {data.NextFeatureName}", Tag);
            return;
        }

        Show(next, _nextCard, _nextFeatureUnlockImageHolder);
        // "0/1" in an empty bar says less.
        if (data.NextFeatureTarget == 1)
            _nextCard.Bar.Text = Text.Of("level_complete_unlock_with_next_win", "Just one more win!");
        await _progressBarSlideScenario.ExecuteCommandsSafe();
        TrackTeamsImpression(data.NextFeatureName, _nextFeatureUnlockImageHolder, "progress");
    }

    private void TrackTeamsImpression(string? featureName, Element holder, string presentation)
    {
        if (featureName != FeatureUnlockNames.Teams || _isTeamsImpressionSent || !holder.IsActive || !_teams.IsEnabled)
            return;
        _isTeamsImpressionSent = true;
        var (level, unlockLevel) = (PlayerData.Progress + 1, _teams.UnlockLevel);
        TeamsAnalytics.Track(
            "teams_unlock_win_screen_impression",
            ("player_level", level), ("unlock_level", unlockLevel), ("completed_level", PlayerData.Progress), ("presentation", presentation),
            ("unlock_path", unlockLevel < level ? "existing_player_first_win" : "threshold"));
    }
}
