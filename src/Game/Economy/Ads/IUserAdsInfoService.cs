using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads;

/// <summary>Which kinds of adverts the game may show to a group of players.</summary>
public sealed class UserSegmentAdsData
{
    public bool shouldShowRewarded = true;
    public bool shouldShowInter = true;
    public bool shouldShowBanner = true;
}

public enum ActiveFinancialUserSegment
{
    Normal = 0,
    Dynamic = 1,
}

/// <summary>One entry for each group. All players count as silver; the other entries are kept for those who tell them apart.</summary>
public sealed class UserAdsInfoConfigDataModel : DataModel
{
    public ActiveFinancialUserSegment activeFinancialUserSegment = ActiveFinancialUserSegment.Dynamic;
    public UserSegmentAdsData poor = new();
    public UserSegmentAdsData dolphin = new();
    public UserSegmentAdsData whale = new();
    public UserSegmentAdsData gold = new();
    public UserSegmentAdsData silver = new();
    public UserSegmentAdsData bronze = new();
    public UserSegmentAdsData wood = new();
    public UserSegmentAdsData nonPaying = new();
}

public sealed class UserAdsInfoConfigData : ConfigurationData<UserAdsInfoConfigDataModel, UserAdsInfoConfigData>
{
    /// <summary>Takes a copy from the cloud over. It holds all that the model has.</summary>
    public static void SaveRemoteData(string dataString, JsonSerializerSettings? settings) =>
        InitializeConfig(BaseData.Parse<UserAdsInfoConfigDataModel>(dataString, settings));

    /// <summary>For designers: puts a model that allows everything on the clipboard.</summary>
    public static void GenerateMyString() => Clipboard.Text = Json.Write(new UserAdsInfoConfigDataModel());
}

/// <summary>Says which adverts this player may see.</summary>
public interface IUserAdsInfoService
{
    bool ShouldRequestRewarded();

    bool ShouldRequestInter();

    bool ShouldRequestBanner();

    /// <summary>The least time between two adverts that nobody asked for.</summary>
    int GetInterstitialIntervalSeconds();
}

public sealed class UserAdsInfoService(ISaveLoadData<UserAdsInfoConfigDataModel> configData) : IUserAdsInfoService
{
    public UserSegmentAdsData GetActiveUserSegmentAdsData() => configData.Load().silver;

    public bool ShouldRequestRewarded() => GetActiveUserSegmentAdsData().shouldShowRewarded;

    public bool ShouldRequestInter() => GetActiveUserSegmentAdsData().shouldShowInter;

    public bool ShouldRequestBanner() => GetActiveUserSegmentAdsData().shouldShowBanner;

    public int GetInterstitialIntervalSeconds() => GameSettingsData.InterstitialIntervalSeconds;
}
