using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>The super booster on the pop-up before a level: locked, so many wins, or charged.</summary>
public sealed class SuperBoosterBannerView : Component, ISuperBoosterBannerView
{
    private readonly ProgressBar _progressBar = new() { Size = new(470, 66), Tone = Tone.Orange };
    private readonly Picture _lock = new("icons/lock", "Lock") { Size = new(60), MinSize = new(60) };
    private readonly LocalizedText _words = new(Text.Of("vi_super_booster_unlock_level", "Lvl {0}", 0), "Unlock level") { Size = new(380, 70), Style = Lettering.Edged(46) };
    private readonly Label _explanation = new(name: "Explanation") { Size = new(560, 54), Style = Lettering.Plain(36), Color = Palette.Plum };
    private readonly Plate _plate;
    private SuperboosterService? _superBoosterService;

    public SuperBoosterBannerView()
    {
        var face = new Column(4) { Content = [new Row(10, "Locked") { Content = [_lock, _words] }, _progressBar, _explanation] };
        _plate = new(Moulds.PaleCard, "Super booster banner")
        {
            Size = new(800, 164), Active = false,
            Content = [new Row(24) { Content = [new Picture("icons/super-booster") { Size = new(132), MinSize = new(132) }, face] }, this, new TutorialObject(SuperBoosterLesson.Banner)],
        };
    }

    public Element Element => _plate;

    /// <summary>None in a scene that plays boards without the game around them.</summary>
    [Inject]
    public void Inject(SuperboosterService? superBoosterService = null) => _superBoosterService = superBoosterService;

    public void Initialize(LevelDifficulty levelDifficulty, bool isInMasters)
    {
        if (_superBoosterService?.Handler is not { } handler)
            return;
        var (state, wins) = (handler.GetSuperBoosterCurrentStateName(), handler.GetAccumulationData());
        var isLocked = state == SuperBoosterStateConsts.LockedState;
        _plate.Active = isLocked ? handler.ShouldShowLockedState() : state != SuperBoosterStateConsts.FeatureNotActiveState;
        (_lock.Active, _words.Active, _progressBar.Active) = (isLocked, isLocked, !isLocked);
        _words.SetLocalization("vi_super_booster_unlock_level", "Lvl {0}", handler.GetUnlockLevel());
        var isActive = state == SuperBoosterStateConsts.ActiveState;
        SetProgress(isActive ? wins.MaxStreak : wins.Streak, wins.MaxStreak);
        _explanation.Text = isActive ? Text.Of("SUPER_BOOSTER_KEEP")
            : Text.Of("vi_super_booster_info_step_1", "Win {0} levels", handler.GetLevelToActivate());
    }

    public void SetProgress(int streak, int maxStreak) =>
        (_progressBar.Value, _progressBar.Text) = ((float)streak / maxStreak, Text.Of("vi_super_booster_progress", "{0}/{1}", streak, maxStreak));
}
