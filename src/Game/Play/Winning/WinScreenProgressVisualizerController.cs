using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Winning;

/// <summary>How far won levels have filled a chest, which opens when it is full.</summary>
public sealed class WinScreenProgressVisualizerController : Element
{
    private readonly ProgressBar _bar = new();
    private readonly WinRays _sunburst = new() { Size = new(520), Anchor = Side.BottomRight, Offset = new(-50, 62), Alpha = 0 };
    private readonly ChestAnimationController _chest = new(190) { Anchor = Side.BottomRight, Offset = new(-50, 62) };
    private readonly ChestType _chestType;
    private (int Count, int Period) _progress;

    /// <param name="title">What fills here.</param>
    public WinScreenProgressVisualizerController(ChestType chestType, Text title) : base($"{chestType}")
    {
        (_chestType, Size) = (chestType, new(840, 184));
        _bar.AnchorMin = Side.BottomLeft;
        _bar.AnchorMax = _bar.Pivot = Side.BottomRight;
        (_bar.Size, _bar.Offset) = (new(-40, 88), new(-20, 0));
        Content = [new Label(title) { Style = Lettering.Plain(52), Color = Palette.Mist, Dock = Side.Top, Size = new(800, 70) }, _bar, _sunburst, _chest];
    }

    public bool IsProgressCompleted => _progress.Count == _progress.Period;

    /// <summary>Shows how it stood before the level; a chest that needs no levels does not exist.</summary>
    public void Prepare((int Count, int Period) progress)
    {
        _progress = progress;
        (Active, Alpha, _sunburst.Alpha) = (progress.Period > 0, 0, 0);
        if (!Active)
            return;
        _bar.Value = (progress.Count - 1f) / progress.Period;
        _bar.Text = $"{progress.Count - 1} / {progress.Period}";
        _chest.PlayCloseAnimation();
    }

    /// <summary>Fills it by the won level.</summary>
    public Tween StartAnimation(float seconds) => _bar.ProgressTo((float)_progress.Count / _progress.Period, seconds).Ease(Ease.InOutCubic)
        .OnStart(() =>
        {
            _bar.Text = $"{_progress.Count} / {_progress.Period}";
            if (IsProgressCompleted)
                _sunburst.PopIn(0.4f);
        });

    /// <summary>Forgets a chest that was about to open.</summary>
    public void Deactivate() => Tweens.Kill(this);

    /// <summary>Opens a full chest in front of everything.</summary>
    /// <param name="gifts">What is in it. The player has it already.</param>
    /// <param name="onCompleted">Called once, with whether a chest was opened: at once, or when the player comes back from it.</param>
    public void ClaimRewards(IWinScreen winScreen, IReadOnlyList<GiftData> gifts, float chestOpenDelay, Action<bool> onCompleted)
    {
        if (!Active || !IsProgressCompleted || gifts.Count == 0)
        {
            onCompleted(false);
            return;
        }

        _chest.Shake();
        Tween.Call(chestOpenDelay, () =>
        {
            winScreen.FadeOutScreen();
            UIContainer.Instance?.ScreenManager.OpenScreen(ChestClaimScreen.Name, new ChestClaimScreenArguments(gifts, () =>
            {
                _chest.PlayOpenAnimation();
                onCompleted(true);
            }, _chestType));
        }).Unscaled().Of(this);
    }
}
