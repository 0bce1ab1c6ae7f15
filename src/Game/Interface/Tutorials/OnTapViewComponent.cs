using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>One value that fades while a finger is held down.</summary>
public sealed class TapViewElement(GenericAccessor? genericAccessor)
{
    private Tween? _tween;

    /// <summary>The seconds of a whole change; a part of the way takes its share.</summary>
    public float Time { get; init; } = 1;

    public Ease Ease { get; init; } = Ease.Linear;

    public void SetValue(float newValue)
    {
        if (genericAccessor == null)
            return;
        KillTween();
        var seconds = Time * MathF.Min(MathF.Abs(genericAccessor.Value - newValue), 1);
        _tween = Tween.To(genericAccessor.Value, newValue, seconds, value => genericAccessor.Value = value).Ease(Ease).Unscaled();
    }

    public void SetValueImmediate(float newValue)
    {
        KillTween();
        genericAccessor?.Value = newValue;
    }

    public void KillTween() => _tween?.Kill();
}

/// <summary>Puts parts of a view out of sight while the player holds a finger down to see the board.</summary>
public sealed class OnTapViewComponent(params List<TapViewElement> elements) : Component
{
    private bool _isDown;

    public void OnTapDown()
    {
        if (_isDown)
            return;
        SignalBus.Get<HoldToSeeTheBoardClickedSignal>().Invoke();
        _isDown = true;
        elements.ForEach(element => element.SetValue(0));
    }

    public void OnTapUp()
    {
        if (!_isDown)
            return;
        _isDown = false;
        elements.ForEach(element => element.SetValue(1));
    }

    public void ResetValue()
    {
        _isDown = false;
        elements.ForEach(element => element.SetValueImmediate(1));
    }

    protected override void OnDestroy() => elements.ForEach(element => element.KillTween());
}
