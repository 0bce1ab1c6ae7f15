/*
 * Fills a reward's look with its amount, info icon and tooltip button. Inject has to run first, as
 * it chooses the formatter and hides the text and the icon; Initialize then takes the data and
 * settings and draws them. UpdateAmountText changes the number later, and both write through
 * WriteAmount, which reads the amount back from the stored data.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Economy.Rewards.Views.Generic;

/// <summary>The view inside a reward's look.</summary>
public sealed class GenericRewardView(Label amountText, Element? infoIcon = null, Element? tooltipAnchor = null, Button? tooltipButton = null)
    : BaseGenericRewardView(tooltipAnchor, tooltipButton)
{
    private IFormatter<int> _amountFormatter = null!;
    private bool _showAmounts;

    public string RewardAmountPrefix { get => field is "" ? "x" : field; init; } = "";

    /// <summary>The amount is a duration in seconds.</summary>
    public bool ParseAsTime { get; init; }

    /// <summary>The duration is in minutes.</summary>
    public bool IsRewardInMinuteFormat { get; init; }

    public IReadOnlyList<KeyScenarioMap> SpecialScenarios { get; init; } = [];

    [Inject]
    public void Inject(ILocalizationService localization)
    {
        // The flags are read once, here, so they have to be set before injection.
        // IsRewardInMinuteFormat counts only together with ParseAsTime.
        _amountFormatter = !ParseAsTime ? new StringFormatter()
            : IsRewardInMinuteFormat ? new DurationFormatterFromMinute(localization)
            : new DurationFormatter(localization);
        amountText.Active = false;
        infoIcon?.Active = false;
    }

    public void Initialize(IGenericRewardData rewardData, TooltipAnalyticData tooltipAnalyticData, GenericViewSettings settings)
    {
        (RewardData, AnalyticData, _showAmounts) = (rewardData, tooltipAnalyticData, settings.ShowAmounts);
        if (settings.ScenarioKey != "")
            SpecialScenarios.FirstOrDefault(special => special.ScenarioKey == settings.ScenarioKey)?.Scenario.ExecuteSafe();

        UpdateTooltipData(settings.ShouldOverrideTooltipScale, settings.NewTooltipScale);
        if (_showAmounts)
            WriteAmount();

        infoIcon?.Active = !settings.HideInfoIcon;
        EnableTooltipButton(settings.EnableTooltipButton);
    }

    public void UpdateAmountText(int amount)
    {
        if (!_showAmounts)
            return;

        // _showAmounts is false until Initialize, so the data has been handed over by now. The new
        // amount goes into that data because WriteAmount formats nothing else.
        RewardData!.Amount = amount;
        WriteAmount();
    }

    private void WriteAmount()
    {
        // The range has to come first: a config with Min 5, Max 10 and Amount 0 would otherwise
        // end in the empty text. A range shows both bounds without the prefix; a plain amount gets
        // it.
        var text = RewardData switch
        {
            GenericRewardConfigData { Max: > 0 } range when range.Min < range.Max => $"{_amountFormatter.Format(range.Min)}-{_amountFormatter.Format(range.Max)}",
            GenericRewardConfigData { Amount: 0 } => "",
            GenericRewardData or GenericRewardPackData => RewardAmountPrefix + _amountFormatter.Format(RewardData.Amount),
            _ => "",
        };
        if (text != "")
            (amountText.Text, amountText.Active) = (text, true);
    }
}
