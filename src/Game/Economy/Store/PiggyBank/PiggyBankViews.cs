using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <summary>The bank with its coins. It breathes while it fills, and wobbles when it is full.</summary>
public sealed class PiggyBankAnimationView : Element
{
    private readonly Picture _bank = new("icons/piggy-bank") { Offset = new(0, 50), Size = new(400), KeepShape = true, Shadow = 14 };
    private readonly Pill _coinAmount = new("icons/coin", "") { Name = "Saved", Dock = Side.Bottom, Size = new(340, 96) };
    private readonly Badge _fullBanner = new(Text.Of("PIGGY_FULL")) { Offset = new(210, 200), EulerAngles = new(0, 0, -12), Scale = new(1.4f) };

    public PiggyBankAnimationView() : base("Bank")
    {
        Size = MinSize = new(820, 520);
        Content = [new Rays { Offset = _bank.Offset, Size = new(640), Color = Palette.Yellow }, _bank, _coinAmount, _fullBanner];
    }

    public void Activate(int coins, bool isPiggyFull)
    {
        (_coinAmount.Label.Text, _fullBanner.Active) = (Localisation.Number(coins), isPiggyFull);
        Tweens.Kill(_bank);
        Tween.To(0f, MathF.Tau, isPiggyFull ? 0.9f : 2.4f, angle =>
            (_bank.Scale, _bank.EulerAngles) = (new(1 + 0.02f * MathF.Sin(angle)), new(0, 0, isPiggyFull ? 4 * MathF.Sin(angle) : 0)))
            .Ease(Ease.Linear).Loops(-1).Unscaled().Of(_bank);
    }
}

/// <summary>A mark under the bar, with the coins at which it is reached.</summary>
public sealed class PiggyBankPopUpProgressControllerPoint : Label
{
    public PiggyBankPopUpProgressControllerPoint(float place, int coinAmount) : base(Localisation.Number(coinAmount), "Mark")
    {
        (Anchor, Offset, Size) = (new(place, 0), new(0, -44), new(180, 56));
        (Style, Color) = (Lettering.OneLine(44, FontWeight.Black), Palette.Plum);
        Add(new Plate(new(Palette.Plum) { Radius = 3 }, "Tick") { Anchor = Side.Top, Offset = new(0, 8), Size = new(6, 18) });
    }
}

/// <summary>How full the bank is, between its marks.</summary>
public sealed class PiggyBankPopUpProgressController : Element
{
    private readonly ProgressBar _bar = new() { Dock = Side.Top, Size = new(720, 64) };
    private readonly Slot _marks = new("Marks") { Inset = default };

    public PiggyBankPopUpProgressController() : base("Progress")
    {
        Size = MinSize = new(820, 140);
        _bar.Add(_marks);
        Add(_bar);
    }

    public void Activate(int currentCoin)
    {
        var capacity = Math.Max(1, PiggyBankData.GetGreatPrice());
        _bar.Value = (float)currentCoin / capacity;
        _marks.DestroyChildren();
        foreach (var point in PiggyBankData.Config.piggyBankProgressPoints)
            _marks.Add(new PiggyBankPopUpProgressControllerPoint((float)point.coinAmount / capacity, point.coinAmount));
    }
}

/// <summary>Says what the bank's stage means.</summary>
public sealed class PiggyBankPopUpDescription : Element
{
    private readonly Label _description = new("", "Description") { Size = new(800, 170), Style = Lettering.Plain(46), Color = Palette.Plum };

    public PiggyBankPopUpDescription() : base("Words")
    {
        Size = MinSize = _description.Size;
        Add(_description);
    }

    public void Initialize(int coinAmount, int piggyBankStage) =>
        _description.Text = Localisation.Get($"PIGGY_DESCRIPTION_{piggyBankStage + 1}").Replace("{[AMOUNT]}", Localisation.Number(coinAmount), StringComparison.Ordinal);

    /// <summary>Hops, so that the player reads why nothing was bought.</summary>
    public void Tilt()
    {
        Tweens.Kill(_description);
        Tween.To(0f, MathF.PI, 0.4f, angle => _description.Offset = new(0, Display.Height / 40 * MathF.Sin(angle))).Unscaled().Of(_description);
    }
}
