using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning;

/// <summary>The player's points as a lotus that opens while they count up.</summary>
public sealed class VirtueProgressContainer : Element
{
    private readonly Label _points = new() { Dock = Side.Bottom, Size = new(500, 130), Style = Lettering.On(Palette.Deep, 110) };
    private readonly LotusAnimationController _lotus;

    public VirtueProgressContainer() : base("Virtue")
    {
        (Size, Active) = (new(500, 600), false);
        var flower = LotusAnimationController.Build(460);
        flower.Dock = Side.Top;
        _lotus = flower.Get<LotusAnimationController>()!;
        Content = [flower, _points];
    }

    /// <summary>Arrives after one delay, and counts after another.</summary>
    /// <param name="time">How long it counts.</param>
    /// <param name="popUpTime">How long it takes to arrive.</param>
    public void Activate(int from, int to, float time, float popUpTime, float animationDelay, float textAnimationDelay)
    {
        Tweens.Kill(this);
        Scale = default;
        Tween.Call(animationDelay, () =>
        {
            Active = true;
            Show(VirtueData.VirtuePoint);
        }).Unscaled().Of(this);
        this.ScaleTo(1, popUpTime).Ease(Ease.OutBack).Delay(animationDelay).Unscaled().OnComplete(() =>
        {
            _lotus.LoopLotusAnimation();
            Tween.To(from, to, time, Show).Ease(Ease.OutExpo).Delay(textAnimationDelay).Unscaled().Of(this);
        });
    }

    public void Deactivate()
    {
        Tweens.Kill(this);
        (Scale, Active) = (new(1), false);
        _lotus.Reset();
    }

    private void Show(int points) => _points.Text = $"{points}";
}
