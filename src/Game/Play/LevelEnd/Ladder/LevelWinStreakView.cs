using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd.Ladder;

/// <summary>Says from which level on there is a streak.</summary>
public sealed class LevelWinStreakLockedDescription() : LocalizedText(Text.Of("LEVEL_STREAK_LOCKED"), "Locked")
{
    public void LocalizeDescriptionText(int unlockLevel) => SetLocalization(LocalizedKey, "Unlocks at level {0}", unlockLevel);
}

/// <summary>The ladder: a bar with the helper that each step adds. It climbs to the player's step, or falls from one that was lost.</summary>
public sealed class LevelWinStreakView : Plate
{
    public static readonly Vector2 CardSize = new(884, 232);

    private const float StepSeconds = 0.35f;
    private const float PauseSeconds = 0.4f;

    private static readonly TextStyle Caption = Lettering.Heavy(44) with { Align = TextAlign.Left };
    private static readonly Mould Reached = new(Color.White, Palette.Cream) { Radius = 60, Outline = 8, OutlineColor = Palette.Yellow, Rim = 4, RimColor = Tone.Yellow.Outline };
    private static readonly Mould Ahead = new(Palette.Haze, Tone.Off.Lip) { Radius = 60, Outline = 8, OutlineColor = Palette.Plum, Rim = 4, RimColor = Palette.Deep };

    private readonly Picture _flame = new("icons/flame") { Anchor = Side.Left, Offset = new(90, 8), Size = new(150) };
    private readonly Label _text = new() { Inset = new(180, 30, 22, 150), Style = Caption, Color = Palette.WarmCaption };
    private readonly LevelWinStreakLockedDescription _lockedDescription = new() { Inset = new(180, 30, 22, 36), Style = Caption, Color = Palette.WarmCaption };
    private readonly ProgressBar _bar = new() { Inset = new(176, 84, 122, 62), Tone = Tone.Orange };
    private readonly Slot _marks = new("Steps") { Inset = default };
    private readonly int _steps;
    private IReadOnlyList<LevelWinStreakStep> _rewards = [];
    private Sequence? _motion;

    public LevelWinStreakView(int steps) : base(Moulds.Card, $"{steps} steps")
    {
        (_steps, Size) = (steps, CardSize);
        _bar.Add(_marks);
        Content = [_flame, _text, _lockedDescription, _bar];
    }

    /// <summary>The step that is seen now.</summary>
    public int ShownStep { get; private set; }

    public static string IconOf(PreBoosterKind kind) => GiftLook.IconOf(new(1, (int)kind, GiftType.NewPrebooster));

    public void SetStepRewards(IReadOnlyList<LevelWinStreakStep> rewards) => _rewards = rewards;

    public void SetFeatureLocked(int unlockLevel)
    {
        _lockedDescription.LocalizeDescriptionText(unlockLevel);
        Begin(isLocked: true);
    }

    /// <summary>The bar climbs the last step.</summary>
    public void SetProgressState(int levelWinStreakStep)
    {
        var step = Math.Clamp(levelWinStreakStep, 0, _steps);
        var motion = Begin(isLocked: false);
        Show(step);
        if (step == 0)
            return;
        _bar.Value = (step - 1f) / _steps;
        motion.Insert(PauseSeconds, Fill(step - 1, step)).Callback(() => Punch(_flame));
    }

    /// <summary>Shows the step that was lost, and then falls from it to the ground. A step that the ladder lacks changes nothing.</summary>
    public void ResetProgressState(int levelWinStreakResetStep)
    {
        if (levelWinStreakResetStep < 1 || levelWinStreakResetStep > _steps + 1)
            return;
        var lost = Math.Min(levelWinStreakResetStep, _steps);
        var motion = Begin(isLocked: false);
        Show(lost);
        foreach (var fallen in Enumerable.Range(0, lost))
        {
            var (from, time) = (lost - fallen, 2 * PauseSeconds + fallen * StepSeconds / 2);
            motion.InsertCallback(time, () => Show(from - 1)).Insert(time, Fill(from, from - 1, StepSeconds / 2));
        }
    }

    private static void Punch(Element element)
    {
        element.Scale = new(1.25f);
        element.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Unscaled();
    }

    private static Plate Mark(string icon, float place, bool isReached)
    {
        var mark = new Plate(isReached ? Reached : Ahead, "Step")
        {
            Anchor = new(place, 0.5f), Size = new(88), Content = [new Picture(icon) { Size = new(76), Alpha = isReached ? 1 : 0.55f }],
        };
        if (isReached)
            mark.Add(Marks.Tick(54).At(Side.BottomRight, 26, -16));
        return mark;
    }

    private Sequence Begin(bool isLocked)
    {
        _motion?.Kill();
        (_flame.Art, _lockedDescription.Active) = (isLocked ? "icons/lock" : "icons/flame", isLocked);
        _text.Active = _bar.Active = !isLocked;
        return _motion = new Sequence().Unscaled().Of(this);
    }

    private Tween Fill(int from, int to, float seconds = StepSeconds) => Tween.To((float)from / _steps, (float)to / _steps, seconds, value => _bar.Value = value);

    /// <summary>The helper of which a step has more than the one before it.</summary>
    private PreBoosterKind AddedAt(int index)
    {
        var added = _rewards[index].PreBoosters.ToList();
        foreach (var kind in index > 0 ? _rewards[index - 1].PreBoosters : [])
            added.Remove(kind);
        return added.FirstOrDefault(_rewards[index].PreBoosters[^1]);
    }

    private void Show(int step)
    {
        (ShownStep, _bar.Value) = (step, (float)step / _steps);
        _text.Text = Text.Of("LEVEL_STREAK", "Win streak: {0} of {1}", step, _steps);
        _marks.DestroyChildren();
        for (var index = 0; index < _rewards.Count; index++)
            _marks.Add(Mark(IconOf(AddedAt(index)), (index + 1f) / _steps, isReached: index < step));
    }
}
