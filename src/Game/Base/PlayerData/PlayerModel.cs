using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The core of what a player has reached and owns. <see cref="DataModel.Version"/> is the client that ran last.</summary>
public sealed class PlayerModel : DataModel
{
    /// <summary>The levels won in the main sequence.</summary>
    public int Progress;

    /// <summary>The round beyond the last level; -1 before it.</summary>
    public int Round = -1;

    public int TotalScore;
    [RemoteDataIgnore] public int progressAtSessionStart;
    [RemoteDataIgnore] public int lastProgressWhenInAppDone = 1;
    public int SessionCount;
    [RemoteDataIgnore] public int LevelStartCount;
    [RemoteDataIgnore] public int GivenGiftCount;
    public bool IsSoundOn = true;
    public bool isMusicOn = true;
    [RemoteDataIgnore] public bool isNotificationsOn;

    /// <summary>The whole balance, with what the queue still hides.</summary>
    public int coin;

    public string? teamsChatReadUser;
    public string? teamsChatReadTeam;
    public int teamsChatReadOffset;
    public string? teamHelpRewardUser;

    /// <summary>The team help rewards that were credited already.</summary>
    public List<string> teamHelpRewardIds = [];

    [RemoteDataIgnore] public int diamond = 1;

    /// <summary>The whole balance, with what the queue still hides.</summary>
    public int lotus;

    /// <summary>The part of <see cref="coin"/> that the player has not yet seen arrive.</summary>
    [RemoteDataIgnore] public int coinQueue;

    [RemoteDataIgnore] public string? pendingTeamCreationUser;
    [RemoteDataIgnore] public string? pendingTeamCreationName;
    [RemoteDataIgnore] public int pendingTeamCreationCoins;
    [RemoteDataIgnore] public string? pendingTeamCreationOperationId;
    [RemoteDataIgnore] public int lotusQueue;
    [RemoteDataIgnore] public bool isGoldDiggerOn;
    [RemoteDataIgnore] public int freeTicket;
    [RemoteDataIgnore] public int freeTicketAsSeconds;
    [RemoteDataIgnore] public DateTime freeTicketStartTime;
    public DateTime lastSession;
    public DateTime currentSession;
    public DateTime firstSession;

    /// <summary>The first session that began more than a day after the very first.</summary>
    [RemoteDataIgnore] public DateTime secondDayFirstSession;

    [RemoteDataIgnore] public bool isItFirstSession = true;
    public bool noAdsPurchased;
    public bool starterBundlePurchased;
    [RemoteDataIgnore] public bool coinSystemFirstOpen = true;
    [RemoteDataIgnore] public string previousVersion = "";

    /// <summary>Whether the backend checks purchases.</summary>
    [RemoteDataIgnore] public bool isInAppVerificationEnabled;

    [RemoteDataIgnore] public long interstitialImpressionCount;
    [RemoteDataIgnore] public string? initialProfile;

    /// <summary>The second phase of the state's synchronisation is done.</summary>
    [RemoteDataIgnore] public bool Phase2Synced;

    public bool isUserStartWithNewCoinsEconomy;
    [JsonConverter(typeof(NumberedEnum))] public MigrationStatus coinMigrationStatus = MigrationStatus.Off;
    public bool ccpaToggleDisabled;

    public override bool IsSound() => Progress is >= 0 and <= 100_000_000;
}
