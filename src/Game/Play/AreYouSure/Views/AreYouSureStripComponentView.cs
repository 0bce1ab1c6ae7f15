namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The ribbon that crosses the board and names what happened.</summary>
internal sealed class AreYouSureStripComponentView : Element
{
    private const float Distance = 1400;

    private readonly Headline _ribbon = new("-", textSize: 80) { Size = new(900, 190) };

    public AreYouSureStripComponentView() : base("Strip")
    {
        Active = false;
        Add(_ribbon);
        _ribbon.Label.RichText = true;
    }

    public void Play(AreYouSureStripComponentData strip, Action onEnded)
    {
        (_ribbon.Text, Active, Offset, Alpha) = (Text.Of(strip.StripLocalizationKey, strip.StripDefaultText), true, new(-Distance, 200), 0);
        new Sequence().Unscaled().Of(this)
            .Insert(0.2f, this.SlideTo(new(0, 200), 0.35f).Ease(Ease.OutBack))
            .Insert(0.2f, this.FadeTo(1, 0.15f))
            .Insert(1.2f, this.SlideTo(new(Distance, 200), 0.2f).Ease(Ease.InQuad))
            .Callback(() =>
            {
                Active = false;
                onEnded();
            });
    }
}
