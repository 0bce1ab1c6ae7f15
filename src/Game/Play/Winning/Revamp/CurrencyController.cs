using Oravine.Game.Base.Kits;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>One counter of the win screen: an icon and a number that counts up. It is seen only while it has something.</summary>
public sealed class CurrencyController
{
    private const string AmountKey = "win_screen_amount";
    private const string DefaultText = "+{0}";
    private const float AddCurrencyAnimationDuration = 0.5f;

    private readonly LocalizedText _currencyText;
    private Tween? _counting;
    private int _shown;

    /// <param name="size">The icon's side; the number grows with it.</param>
    public CurrencyController(string name, string icon, float size)
    {
        _currencyText = new(Text.Of(AmountKey, DefaultText, 0)) { Style = Lettering.On(Tone.Violet, size * 0.82f) };
        CurrencyHolder = new Row(size / 8, name) { Active = false, Content = [new Picture(icon) { Size = new(size), MinSize = new(size) }, _currencyText] };
    }

    public Element CurrencyHolder { get; }

    /// <summary>Where the running count will end, so that counts which overlap add up.</summary>
    public int CurrencyAmount { get; private set; }

    public void Initialize(int amount)
    {
        _counting?.Kill();
        SetCurrencyText(CurrencyAmount = amount);
        CurrencyHolder.Active = amount > 0;
    }

    public Task AddCurrency(int amount)
    {
        CurrencyHolder.Active = amount > 0;
        return SetCurrencyAsync(CurrencyAmount + amount);
    }

    public Task Multiplication(int multiplier) => CurrencyAmount == 0 ? Task.CompletedTask : SetCurrencyAsync(CurrencyAmount * multiplier);

    public Task SetCurrencyAsync(int endValue) => Count(_shown, CurrencyAmount = endValue).Finished();

    /// <summary>Counts from nothing up to what it has.</summary>
    public Tween CountIn() => Count(0, CurrencyAmount);

    public void SetCurrencyText(int amount)
    {
        _shown = amount;
        _currencyText.SetLocalization(_currencyText.LocalizedKey, DefaultText, amount);
    }

    private Tween Count(int from, int to)
    {
        _counting?.Kill();
        SetCurrencyText(from);
        return _counting = Tween.To(from, to, AddCurrencyAnimationDuration, SetCurrencyText).Ease(Ease.OutCubic).Unscaled().LinkTo(CurrencyHolder);
    }
}
