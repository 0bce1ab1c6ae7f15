namespace Oravine.Game.Interface.Widgets.Effects;

/// <summary>Counts a number on a text up or down, quickly at first.</summary>
public sealed class UpdateTextAmountAnimation(float tweenDuration = 1) : Component
{
    /// <param name="completeAction">Called once, at the end or when the count is broken off with its object.</param>
    public void UpdateTextAmount(long displayValue, long newValue, ITextHolder displayText, Action? completeAction = null)
    {
        var count = Tween.To(displayValue, newValue, tweenDuration, value => displayText.Text = $"{value}").Ease(Ease.OutQuad).Of(this);
        // A tween that completes is killed as well.
        if (completeAction != null)
            count.OnKill(completeAction);
    }
}
