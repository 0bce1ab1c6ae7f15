/*
 * Builds the lines that tell what an offer brings, and fills the premium tier's lines from its
 * configuration. A pop-up puts Lines into its layout once; ActivateText later writes into those
 * same plates when the pop-up is shown. Until then the three lines have their pictures but no
 * words or amounts.
 */
using System.Globalization;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>A line of an offer: what the pass brings, with its picture.</summary>
internal sealed class PassPerk : Plate
{
    private readonly Label _amount = new(name: "Amount") { Style = Lettering.Edged(46) };
    private readonly Label _text = new(name: "Text") { Inset = new(190, 30, 14, 22), Style = Lettering.Plain(46) with { Align = TextAlign.Left }, Color = Palette.Plum };

    public PassPerk(string icon, string text = "") : base(Moulds.Card, "Perk")
    {
        (Size, Text) = (new(860, 156), text);
        Content = [new Picture(icon) { Size = new(116), KeepShape = true, Shadow = 6, Content = [_amount.At(Side.Bottom, 0, -2)] }.At(Side.Left, 40, 5), _text];
    }

    /// <summary>Stands on the picture.</summary>
    public Text Amount { set => _amount.Text = value; }

    public Text Text { set => _text.Text = value; }
}

/// <summary>What the premium tier brings, in the numbers of its configuration.</summary>
internal sealed class PremiumPassPurchaseText
{
    private const string LifeDescriptionKey = "QIRO_PASS_BUY_8LIVES";
    private const string DurationDescriptionKey = "PREMIUM_PASS_POP_UP_1";
    private const string MinuteKey = "MINUTE_SHORT";
    private const string RewardsKey = "QIRO_PASS_BUY_REWARDS";

    private readonly PassPerk _rewards = new("icons/gift");
    private readonly PassPerk _lives = new("icons/heart");
    private readonly PassPerk _refill = new("icons/clock");

    public PremiumPassPurchaseText() => Lines = [_rewards, _lives, _refill];

    public IReadOnlyList<PassPerk> Lines { get; }

    /// <summary>
    /// Integer division drops the rest: 1200 seconds give "20", 90 give "1", and 0 to 59 give "0".
    /// </summary>
    public static string ConvertSecondToMinute(int seconds) => (seconds / 60).ToString(CultureInfo.InvariantCulture);

    public void ActivateText(PremiumPassRepository repository)
    {
        // The number serves twice, on the heart and in the sentence, where it takes the place of
        // the "8" that the translation is written with. With 12 lives, "8" becomes "12"; a
        // translation without an "8" stays as it is.
        var lives = repository.GetPremiumLifeCount().ToString(CultureInfo.InvariantCulture);
        (_lives.Amount, _lives.Text) = (lives, Replace(LifeDescriptionKey, "8", lives));
        // Both the clock and the sentence take this one string, so they can't show different
        // durations.
        var minutes = ConvertSecondToMinute(repository.GetPremiumDurationInSeconds());
        (_refill.Amount, _refill.Text) = ($"{minutes} {LocalizationUtil.GetTranslation(MinuteKey, fixForRtl: true)}", Replace(DurationDescriptionKey, "20", minutes));
        _rewards.Text = QiroPassTexts.WithPremiumName(RewardsKey);
    }

    // The texts are written with the usual numbers.
    private static string Replace(string key, string usual, string actual) =>
        LocalizationUtil.GetTranslation(key, fixForRtl: true).Replace(usual, actual, StringComparison.Ordinal);
}
