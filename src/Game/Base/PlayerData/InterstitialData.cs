using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

public sealed class InterstitialDataModel : DataModel
{
    public InterstitialDataModelConfig config = new();
}

public sealed class InterstitialDataModelConfig
{
    public Dictionary<ButtonLocation, InterstitialConfig> interstitialConfigs = [];

    /// <summary>For each session, the levels that come before its first ad; the last entry holds for all later ones.</summary>
    public int[] doNotShowInterUntilPlayNLevelBySessions = [3, 3, 3, 1, 1, 1, 1];
}

/// <summary>Whether a button brings an ad, and whether one that ignores the usual conditions.</summary>
public sealed record InterstitialConfig(ButtonLocation location, bool active, bool force);

/// <summary>When ads may come between levels.</summary>
public sealed class InterstitialData : BaseData<InterstitialDataModel, InterstitialData>
{
    public static InterstitialDataModelConfig Config { get => Model.config; set => Set(ref Model.config, value); }

    protected override string ConfigurationName => nameof(InterstitialDataModelConfig);

    public static InterstitialConfig GetInterstitialConfig(ButtonLocation location) =>
        Config.interstitialConfigs.GetValueOrDefault(location) ?? new InterstitialConfig(location, active: true, force: false);

    /// <summary>For designers: puts an example on the clipboard.</summary>
    public static void GenerateString()
    {
        const ButtonLocation button = ButtonLocation.AreYouSureScreenQuitButton;
        Clipboard.Text = Json.Write(new InterstitialDataModelConfig { interstitialConfigs = { [button] = new(button, active: true, force: false) } });
    }

    protected override void Configure(string json) => model.config = BaseData.Parse<InterstitialDataModelConfig>(json);
}
