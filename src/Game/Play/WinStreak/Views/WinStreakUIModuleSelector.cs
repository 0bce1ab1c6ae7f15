using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>
/// The player's streak of wins as steps in a row, from the one before the last win on. Above those that earn something
/// stands what it is.
/// </summary>
public sealed class WinStreakUIModuleSelector : Element
{
    private const string InfoPopUp = "WinStreakInfoPopUp";
    private const int Steps = 5;
    private const float StickFillTime = 0.4f;
    private const float StepFillTime = 0.3f;

    private static readonly Mould Board = Moulds.Pill with { Radius = 64 };

    private readonly Node[] _nodes = [.. Enumerable.Range(0, Steps).Select(_ => new Node())];
    private readonly ProgressBar[] _sticks = [.. Enumerable.Range(0, Steps - 1).Select(_ => new ProgressBar())];
    private IWinScreen? _winScreen;
    private WinStreakQuestReward? _reward;

    public WinStreakUIModuleSelector() : base("Win streak")
    {
        Size = new(900, 216);
        var info = SmallButton.WithIcon("icons/about", OnInfoButtonDown, Tone.Blue).At(Side.TopRight, 20, 30);
        info.Active = UIContainer.Instance?.IsScreenExist(InfoPopUp) == true;
        Add(new Plate(Board) { Inset = default });
        for (var i = 0; i < Steps; i++)
        {
            var x = 250 + i * 144;
            (_nodes[i].Anchor, _nodes[i].Offset) = (Side.BottomLeft, new(x, 72));
            if (i == 0)
                continue;
            var stick = _sticks[i - 1];
            (stick.Anchor, stick.Offset, stick.Size) = (Side.BottomLeft, new(x - 72, 72), new(90, 30));
            Add(stick);
        }

        Content =
        [
            .. _nodes, new Picture("icons/flame") { Anchor = Side.Left, Offset = new(96, 22), Size = new(136), Shadow = 8 },
            new Label(Text.Of("WIN_STREAK")) { Anchor = Side.BottomLeft, Offset = new(96, 36), Size = new(180, 44), Style = Lettering.OneLine(34) }, info,
        ];
    }

    /// <summary>What the step earned that the level brought.</summary>
    public IReadOnlyList<GiftData> Gifts => _reward?.giftData ?? [];

    private static IWinStreakService? Service => ServiceLocator.Get<IWinStreakService>();

    /// <summary>Shows how the streak stood before the level; nothing while there is none.</summary>
    public void Prepare(IWinScreen winScreen)
    {
        (_winScreen, Alpha, _reward) = (winScreen, 0, null);
        Active = Service?.IsActive() == true;
        if (!Active)
            return;
        var streak = Service!.GetCurrentWinStreakCount();
        if (Service.TryGetRewardAtStreak(streak, out var reached))
            _reward = reached;
        var first = Math.Max(streak - 1, 0);
        for (var i = 0; i < Steps; i++)
            _nodes[i].Show(first + i, isReached: first + i < streak, Service.TryGetRewardAtStreak(first + i, out var reward) ? reward : null);
        foreach (var stick in _sticks)
            stick.Value = 0;
    }

    /// <summary>Climbs the step that the level brought.</summary>
    /// <param name="onWinStreakSequenceDone">Called once, with whether a chest was opened.</param>
    public void PlayAnimation(Action<bool> onWinStreakSequenceDone, float chestOpenDelay)
    {
        if (!Active || Service?.GetCurrentWinStreakCount() is not > 0)
        {
            onWinStreakSequenceDone(false);
            return;
        }

        new Sequence().Append(_sticks[0].ProgressTo(1, StickFillTime).Ease(Ease.InOutSine))
            .Callback(_nodes[1].Reach)
            .Interval(StepFillTime + (_reward == null ? 0 : chestOpenDelay))
            .Unscaled().Of(this).OnComplete(() => GiveReward(onWinStreakSequenceDone));
    }

    /// <summary>Stops where it is.</summary>
    public void Deactivate() => Tweens.Kill(this);

    private void GiveReward(Action<bool> onWinStreakSequenceDone)
    {
        if (_reward is not { giftData.Count: > 0 } reward)
        {
            onWinStreakSequenceDone(false);
            return;
        }

        _winScreen!.FadeOutScreen();
        UIContainer.Instance?.ScreenManager.OpenScreen(
            ChestClaimScreen.Name, new ChestClaimScreenArguments(reward.giftData, () => onWinStreakSequenceDone(true), ChestType.WinStreakChest));
    }

    private static void OnInfoButtonDown() => UIContainer.Instance!.ScreenManager.OpenScreen(InfoPopUp);

    /// <summary>One step: its number, and what it earns.</summary>
    private sealed class Node : Element
    {
        private static readonly Mould Waiting = new(Tone.Calm) { Radius = 50, Lip = 8 };
        private static readonly Mould Reached = new(Tone.Yellow) { Radius = 50, Lip = 8 };

        private readonly Plate _plate = new(Waiting, "Step") { Inset = default };
        private readonly Label _number = new() { Inset = new(8, 8, 0, 8), Style = Lettering.OneLine(48, FontWeight.Black) };
        private readonly Picture _reward = new(null, "Reward") { Anchor = Side.Top, Offset = new(0, 40), Size = new(92), Shadow = 6 };

        public Node() : base("Step")
        {
            Size = new(92);
            _plate.Add(_number);
            Content = [_plate, _reward];
        }

        public void Show(int step, bool isReached, WinStreakQuestReward? reward)
        {
            _plate.Mould = isReached ? Reached : Waiting;
            _number.Text = $"{step}";
            _reward.Active = reward != null && !isReached;
            _reward.Art = reward?.giftData is [var only] ? GiftLook.IconOf(only) : "icons/chest";
        }

        public void Reach()
        {
            SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived);
            _plate.Mould = Reached;
            this.PunchScale(new(0.25f), StepFillTime, swings: 4).Unscaled();
        }
    }
}
