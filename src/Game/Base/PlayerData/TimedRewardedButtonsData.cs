using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData;

public sealed class TimedRewardedButtonsDataModel : DataModel
{
    [RemoteDataIgnore] public TimedRewardedButtonsDataConfig config = new();
    [RemoteDataIgnore] public TimedRewardedButtonsDataVariables variables = new();
    public TimedRewardedButtonsDays days = new();
}

public sealed class TimedRewardedButtonsDataConfig
{
    public bool isWinEarningRewardedOn = true;

    /// <summary>How many times the level's coins the button gives.</summary>
    public int winEarningRewardedCoeff = 3;

    public int winEarningRewardedCooldownTimeInMinutes = 10;

    /// <summary>0 hides the button.</summary>
    public int impressionsPerDay;
}

public sealed class TimedRewardedButtonsDataVariables
{
    public DateTime LastWinEarningClaimTime;
}

/// <summary>How often the button was shown on its latest day, which is counted in days since the year 1.</summary>
public sealed class TimedRewardedButtonsDays
{
    public int impressionCount;
    public int impressionDay;
}

/// <summary>The offer to multiply the coins of a won level for watching an ad: so many times a day.</summary>
public sealed class TimedRewardedButtonsData : CloudSavedData<TimedRewardedButtonsDataModel, TimedRewardedButtonsData>
{
    public static TimedRewardedButtonsDataConfig Config { get => Model.config; set => Set(ref Model.config, value); }

    public static TimedRewardedButtonsDataVariables Variables => Model.variables;

    protected override string ConfigurationName => nameof(TimedRewardedButtonsDataConfig);

    public static bool ShouldShowRewardedButton() =>
        Config is { isWinEarningRewardedOn: true, impressionsPerDay: not 0 }
        && (DayIndex() != Model.days.impressionDay || Model.days.impressionCount < Config.impressionsPerDay);

    public static bool isWinScreenRewardedButtonReady() => ShouldShowRewardedButton();

    public static int GetDailyCapForImpression() => Config.impressionsPerDay;

    public static void OnImpression()
    {
        var today = DayIndex();
        var before = Model.days.impressionDay == today ? Model.days.impressionCount : 0;
        Set(ref Model.days, new() { impressionDay = today, impressionCount = before + 1 });
    }

    /// <summary>From 2 to 5.</summary>
    public static int GetRewardMultiplierRatio() => Math.Clamp(Config.winEarningRewardedCoeff, 2, 5);

    /// <summary>What the button adds to an amount.</summary>
    public static int GetRewardAmount(int giftAmount) => giftAmount * (GetRewardMultiplierRatio() - 1);

    public static int DayIndex() => (int)(GetCurrentUtcTime() - DateTime.MinValue).TotalDays;

    /// <summary>The server's time, once it is known.</summary>
    public static DateTime GetCurrentUtcTime() =>
        ServiceLocator.Get<ITimeProvider>() is { ServerTimeDate: var time } && time != default ? time : Stage.Clock.UtcNow;

    public static void RestartTime() => Variables.LastWinEarningClaimTime = Stage.Clock.LocalNow;

    /// <summary>For designers: puts a configuration on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(new TimedRewardedButtonsDataConfig());

    protected override void Configure(string json) => model.config = BaseData.Parse<TimedRewardedButtonsDataConfig>(json);
}
