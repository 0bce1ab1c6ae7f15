using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>
/// Shows one bubble at a time. The next press anywhere hides it; if that press was on the button that had asked for it,
/// the button's new request is dropped, so that a second tap closes the bubble.
/// </summary>
public abstract class BubbleDisplayerManager : Component, ILateUpdate
{
    private BubbleDisplayerInfo _last;
    private TextBubbleDisplayer? _shown;
    private bool _hasPressHidden;
    private long _requestFrame = -1;

    public bool IsBubbleShown => _shown is { IsShown: true };

    public void LateUpdate()
    {
        if (IsBubbleShown)
            _shown!.Follow();
    }

    public void HideBubble() => _shown?.Hide();

    protected void DisplayInfo(BubbleDisplayerInfo info)
    {
        _requestFrame = Stage.Clock.Frame;
        if (_hasPressHidden && info.Equals(_last))
            return;
        _shown?.Hide();
        _last = info;
        _shown = Show(info);
    }

    protected abstract TextBubbleDisplayer Show(BubbleDisplayerInfo info);

    protected override void OnCreate() => Pointer.Pressed += OnUserClickDown;

    protected override void OnDestroy() => Pointer.Pressed -= OnUserClickDown;

    private void OnUserClickDown(PointerEvent press)
    {
        // The press that asked for a bubble does not close it.
        if (_requestFrame == Stage.Clock.Frame)
            return;
        _hasPressHidden = IsBubbleShown;
        HideBubble();
    }
}

/// <summary>The plain bubbles, in three sizes.</summary>
public sealed class TextBubbleDisplayerManager(TextBubbleDisplayer text, TextBubbleDisplayer booster, TextBubbleDisplayer preBooster) : BubbleDisplayerManager
{
    public static SceneObject Build()
    {
        var text = new TextBubbleDisplayer("Bubble", 40);
        var booster = new TextBubbleDisplayer("Booster bubble", 44);
        var preBooster = new TextBubbleDisplayer("Pre-booster bubble", 50);
        return new Slot("Bubbles") { Inset = default, Content = [text, booster, preBooster, new TextBubbleDisplayerManager(text, booster, preBooster)] };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SignalBus.Get<DisplayBubbleMessageSignal>().Subscribe(DisplayInfo);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SignalBus.Get<DisplayBubbleMessageSignal>().Unsubscribe(DisplayInfo);
    }

    protected override TextBubbleDisplayer Show(BubbleDisplayerInfo info)
    {
        var displayer = info.bubbleTextDisplayKind switch
        {
            BubbleTextDisplayKind.BoosterButtonToolTip => booster,
            BubbleTextDisplayKind.PreBoosterButtonToolTip => preBooster,
            BubbleTextDisplayKind.None or BubbleTextDisplayKind.TextBubbleDisplayer => text,
            var unknown => ShowUnknown(unknown),
        };
        displayer.Display(info);
        return displayer;
    }

    private TextBubbleDisplayer ShowUnknown(BubbleTextDisplayKind kind)
    {
        CoreLogger.LogError($"GetDisplayer cannot convert displayer kind {kind}");
        return text;
    }
}
