using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning;

/// <summary>The player's points as a lotus that opens while they count up.</summary>
public sealed class VirtueProgressContainer : Element
{
    private readonly VirtueTextUIContainer _points = new() { Dock = Side.Bottom };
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
            _points.UpdateVirtuePoint();
        }).Unscaled().Of(this);
        this.ScaleTo(1, popUpTime).Ease(Ease.OutBack).Delay(animationDelay).Unscaled().OnComplete(() =>
        {
            _lotus.LoopLotusAnimation();
            Tween.Call(textAnimationDelay, () => _points.AnimateNumberFromToInSec(from, to, time)).Unscaled().Of(this);
        });
    }

    public void Deactivate()
    {
        Tweens.Kill(this);
        (Scale, Active) = (new(1), false);
        _lotus.Reset();
        _points.Deactivate();
    }
}

/// <summary>The number of the player's points.</summary>
public sealed class VirtueTextUIContainer : Label
{
    private int _previous = -1;

    public VirtueTextUIContainer() => (Size, Style) = (new(500, 130), Lettering.On(Palette.Deep, 110));

    public void UpdateVirtuePoint() => Text = $"{VirtueData.VirtuePoint}";

    public void AnimateNumberFromToInSec(int from, int to, float seconds)
    {
        Deactivate();
        Tween.To(0f, 1f, seconds, part => SetVirtuePointText((int)MathF.Round(from + (to - from) * part))).Ease(Ease.OutExpo).Unscaled().Of(this);
    }

    public void SetVirtuePointText(int number)
    {
        if (number != _previous)
            (_previous, Text) = (number, $"{number}");
    }

    public void Deactivate() => Tweens.Kill(this);
}
