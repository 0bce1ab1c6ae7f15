using static Oravine.Game.Base.Analytics.Front.Utilities.PlayerPrefsUtil;

namespace Oravine.Game.Base.Analytics.Conversion;

/// <summary>An installation's totals at one moment.</summary>
public readonly record struct ConversionParameters(
    float SumRevenue,
    float SumBannerRevenue,
    float SumInterstitialRevenue,
    float SumRewardedRevenue,
    int SumLevelEvents,
    int SuccessfulLevelEvents,
    int SumBannerImpressions,
    int SumInterstitialImpressions,
    int SumRewardedImpressions,
    string IapCurrency,
    float SumIapRevenue);

/// <summary>Keeps the totals in the preferences. Those of adverts are only read.</summary>
public sealed class ConversionData
{
    private const string LevelEventsKey = "VLM.CVT.Lvl";
    private const string WinsKey = "VLM.CVT.SLvl";
    private const string PurchasesKey = "VLM.CVT.TIAP";
    private const string CurrencyKey = "VLM.CVT.IAPC";

    public ConversionParameters Totals { get; private set; }

    public void Init() => Totals = new(
        GetFloat("VLM.CVT.T"), GetFloat("VLM.CVT.B"), GetFloat("VLM.CVT.I"), GetFloat("VLM.CVT.R"),
        GetInt(LevelEventsKey), GetInt(WinsKey),
        GetInt("VLM.CVT.I.B"), GetInt("VLM.CVT.I.I"), GetInt("VLM.CVT.I.R"),
        GetString(CurrencyKey), GetFloat(PurchasesKey));

    public void AddLevelEvent(bool isWin)
    {
        Totals = Totals with { SumLevelEvents = Totals.SumLevelEvents + 1, SuccessfulLevelEvents = Totals.SuccessfulLevelEvents + (isWin ? 1 : 0) };
        if (isWin)
            SetInt(WinsKey, Totals.SuccessfulLevelEvents);
        SetInt(LevelEventsKey, Totals.SumLevelEvents);
    }

    public void AddPurchase(double revenue, string currency)
    {
        Totals = Totals with { SumIapRevenue = (float)(Totals.SumIapRevenue + revenue), IapCurrency = currency };
        SetFloat(PurchasesKey, Totals.SumIapRevenue);
        SetString(CurrencyKey, currency);
    }
}
