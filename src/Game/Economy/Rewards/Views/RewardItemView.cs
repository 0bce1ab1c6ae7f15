using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>A gift's picture with its amount.</summary>
public sealed class RewardItemView(Picture rewardImage, Label amountText) : RewardView
{
    private IFormatter<int> _amountFormatter = null!;
    private string _prefix = "";

    /// <summary>The amount is a duration in seconds.</summary>
    public bool ParseAsTime { get; init; }

    /// <summary>The duration is in minutes.</summary>
    public bool IsRewardInMinuteFormat { get; init; }

    public bool IsCoinFormatRequired { get; init; }

    public bool HidePrefix { get; init; }

    [Inject]
    public void Inject(ILocalizationService localization) => _amountFormatter = (ParseAsTime, IsRewardInMinuteFormat) switch
    {
        (true, true) => new DurationFormatterFromMinute(localization),
        (true, false) => new DurationFormatter(localization),
        _ => IsCoinFormatRequired ? new CoinFormatter() : new StringFormatter(),
    };

    public void Initialize(int amount, bool showText) => (amountText.Active, amountText.Text) = (showText, _prefix + _amountFormatter.Format(amount));

    public void Initialize(int min, int max, bool showAmounts)
    {
        amountText.Active = showAmounts;
        if (showAmounts)
            amountText.Text = $"{_amountFormatter.Format(min)}-{_amountFormatter.Format(max)}";
    }

    public void SetPrefix(string prefix) => _prefix = ParseAsTime || HidePrefix ? "" : prefix;

    public void ToggleRewardImage(bool value) => rewardImage.Active = value;
}
