using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.SuperBooster.Lobby;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>The super booster on the pop-up before a level: locked, so many wins, or charged.</summary>
public sealed class SuperBoosterBannerView : Component, ISuperBoosterBannerView
{
    private readonly ProgressBar _progressBar = new() { Size = new(470, 66), Tone = Tone.Orange };
    private readonly GenericProgressBar _progress;
    private readonly Picture _lock = new("icons/lock", "Lock") { Size = new(60), MinSize = new(60) };
    private readonly LocalizedText _words = new(Text.Of("vi_super_booster_unlock_level", "Lvl {0}", 0), "Unlock level") { Style = Lettering.Heavy(50), Color = Palette.Plum };
    private readonly Label _explanation = new(name: "Explanation") { Size = new(560, 54), Style = Lettering.Plain(36), Color = Palette.Plum };
    private readonly SmallButton _infoButton;
    private readonly Plate _plate;
    private SuperboosterService _superBoosterService = null!;
    private IPopupService _popups = null!;
    private string _currentStateName = "";

    public SuperBoosterBannerView()
    {
        var face = new Column(4) { Content = [new Row(10, "Locked") { Content = [_lock, _words] }, _progressBar, _explanation] };
        _infoButton = SmallButton.WithIcon("icons/about", OnInfoButtonClicked, Tone.Blue);
        (_infoButton.Name, _infoButton.Scale, _infoButton.RestScale) = ("About super booster", new(0.8f), new(0.8f));
        _plate = new(Moulds.PaleCard, "Super booster banner")
        {
            Size = new(884, 164), Active = false,
            Content =
            [
                _infoButton.At(Side.Right, -12, 8),
                new Row(24) { Offset = new(-36, 0), Content = [new Picture("icons/super-booster") { Size = new(132), MinSize = new(132) }, face] },
                this, _progress = new() { Bar = _progressBar }, new TutorialObject(SuperBoosterLesson.Banner),
            ],
        };
    }

    public Element Element => _plate;

    /// <summary>None in a scene that plays boards without the game around them.</summary>
    [Inject]
    public void Inject(IPopupService popups, SuperboosterService superBoosterService) => (_popups, _superBoosterService) = (popups, superBoosterService);

    public void Initialize(LevelDifficulty levelDifficulty, bool isInMasters)
    {
        if (_superBoosterService.Handler is not { } handler)
            return;
        UpdateDifficultyView(levelDifficulty, isInMasters);
        var (state, wins) = (_currentStateName = handler.GetSuperBoosterCurrentStateName(), handler.GetAccumulationData());
        var isLocked = state == SuperBoosterStateConsts.LockedState;
        _plate.Active = isLocked ? handler.ShouldShowLockedState() : state != SuperBoosterStateConsts.FeatureNotActiveState;
        (_lock.Active, _words.Active, _progressBar.Active, _infoButton.Active) = (isLocked, isLocked, !isLocked, !isLocked);
        _words.SetLocalization("vi_super_booster_unlock_level", "Lvl {0}", handler.GetUnlockLevel());
        var isActive = state == SuperBoosterStateConsts.ActiveState;
        SetProgress(isActive ? wins.MaxStreak : wins.Streak, wins.MaxStreak);
        _explanation.Text = isActive ? Text.Of("SUPER_BOOSTER_KEEP")
            : Text.Of("vi_super_booster_info_step_1", "Win {0} levels", handler.GetLevelToActivate());
    }

    public void UpdateDifficultyView(LevelDifficulty levelDifficulty, bool isInMasters)
    {
        var tone = DifficultyLook.ToneOf(levelDifficulty, isInMasters || levelDifficulty == LevelDifficulty.EGT ? Tone.Yellow : Tone.Off);
        _plate.Mould = tone == Tone.Off ? Moulds.PaleCard : Moulds.PaleCard with { Outline = 7, OutlineColor = tone.Bottom };
    }

    public void OnInfoButtonClicked()
    {
        if (_currentStateName == SuperBoosterStateConsts.LockedState)
            return;
        SignalBus.Get<FeatureInfoPopupClickSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        _popups.ShowAsync(SuperBoosterInfoPopup.Asset, new SuperBoosterInfoPopupData(_superBoosterService.GetAccumulationData().MaxStreak)).Forget();
    }

    public void SetProgress(int streak, int maxStreak)
    {
        _progress.SetProgress((float)streak / Math.Max(1, maxStreak));
        _progressBar.Text = Text.Of("vi_super_booster_progress", "{0}/{1}", streak, maxStreak);
    }
}
