namespace Oravine.Game.Play.Winning;

/// <summary>So much of something was won: its icon, and a number that counts up.</summary>
public sealed class CurrencyContainer : Element
{
    private readonly Label _text = new("+0") { Style = Lettering.On(Tone.Violet, 104) };
    private Tween? _adding;
    private int _target;

    public CurrencyContainer(string icon, string name) : base(name)
    {
        Size = new(410, 140);
        Add(new Row(16) { Inset = default, Content = [new Picture(icon) { Size = new(128), MinSize = new(128) }, _text] });
    }

    /// <summary>What is shown now.</summary>
    public int Amount { get; private set; }

    /// <summary>Hides it until there is something to show.</summary>
    public void Prepare()
    {
        _adding?.Kill();
        (Alpha, _target) = (0, 0);
        Show(0);
    }

    /// <summary>From one number to another, as a part of what the screen plays.</summary>
    public Tween Count(int from, int to, float seconds)
    {
        _target = to;
        return Tween.To(from, to, seconds, Show).Ease(Ease.OutCubic);
    }

    /// <summary>Something more came after everything was shown.</summary>
    public void AddCoins(int more, float seconds)
    {
        if (Alpha == 0)
            this.PopIn();
        // What came just before may still be counting.
        _adding?.Kill();
        _adding = Count(Amount, _target + more, seconds).Unscaled().LinkTo(this);
    }

    private void Show(int amount)
    {
        Amount = amount;
        _text.Text = $"+{Localisation.Number(amount)}";
    }
}
