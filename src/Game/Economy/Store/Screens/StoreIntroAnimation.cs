/*
 * Plays the entrance of one element of the store, the component's owner. PlayAnimation resets the
 * element, then hides it and builds one tween sequence for the chosen kind of entrance.
 * ActivateWithoutAnimation and Deactivate settle the element at once, and they stop the running
 * sequence first, because it would go on writing the same properties.
 */
namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Brings a card or another element of the store into view.</summary>
public sealed class StoreIntroAnimation : Component
{
    private const float PopUpStartScale = 0.8f;
    private const float FadeStartScale = 0.65f;

    private Tween? _entrance;
    private Vector2 _restingOffset;

    public enum StoreAnimationType { ScaleUp, AnimateFromRight, ScaleAndFade, General }

    private Element Element => (Element)Owner;

    /// <summary>Unseen until the delay is over, though it keeps its place. On the lobby's page nothing moves.</summary>
    public void PlayAnimation(float duration, float delay, StoreAnimationType type, OpenStoreReason reason)
    {
        ActivateWithoutAnimation();
        if (reason == OpenStoreReason.NavigationBar)
            return;

        var entrance = new Sequence();
        (_restingOffset, Element.Alpha) = (Element.Offset, 0);
        if (type == StoreAnimationType.AnimateFromRight)
        {
            // The callback shows the element in one step as the slide begins. Slide counts down
            // from half the display's width: at a width of 1000 it starts 500 to the right and
            // ends on the resting offset.
            entrance.InsertCallback(delay, () => Element.Alpha = 1).Insert(delay, Tween.To(Display.Size.X / 2, 0, duration, Slide).Ease(Ease.OutCubic));
        }
        else
        {
            var fades = type == StoreAnimationType.ScaleAndFade;
            Element.Scale = new(fades ? FadeStartScale : PopUpStartScale);
            // ScaleUp and General share this branch with ScaleAndFade, but appear almost at once.
            entrance.Insert(delay, Element.FadeTo(1, fades ? duration / 2 : 0.01f)).Insert(delay, Element.ScaleTo(1, duration).Ease(Ease.OutBack));
        }

        _entrance = entrance.Unscaled().Of(Element);
    }

    public void ActivateWithoutAnimation()
    {
        KillTweens();
        (Element.Scale, Element.Alpha, Element.Active) = (Vector3.One, 1, true);
    }

    public void Deactivate()
    {
        KillTweens();
        Element.Active = false;
    }

    public void KillTweens() => _entrance?.Kill();

    private void Slide(float toRight) => Element.Offset = _restingOffset + new Vector2(toRight, 0);
}
