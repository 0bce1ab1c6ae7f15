using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

// The event's theme.
public sealed partial class TournamentLiveOpViewController
{
    /// <summary>The league's tournament needs no download: its templates have keys that begin so.</summary>
    public const string EgtAssets = "EGTAssets";

    private IAsset? _popupAsset;
    private IAsset? _joinPopupAsset;
    private IAsset? _endRoundPopupAsset;
    private IAsset? _infoAsset;
    private IAsset? _iconAsset;
    private IAsset? _areYouSureAsset;
    private IAsset? _leaderboardBackgroundAsset;
    private List<IAsset> _ftueParts = [];

    /// <summary>What must be there before the event can show anything; none when its theme lacks one of them.</summary>
    public IReadOnlyList<IAsset> Assets { get; private set; } = [];

    public IAsset? PreLevelAsset { get; private set; }

    public IAsset? AreYouSureV2Asset { get; private set; }

    public bool TryUpdateAsset(string id, List<LiveOpThemeAssetData>? clientAssets, string? eventType, string? eventSubType)
    {
        (Id, EventType, EventSubType) = (id, eventType, eventSubType);
        clientAssets ??= [];
        IAsset?[] required = [Find(Popup), Find(IntroPopup), Find(LiveOpConst.Icon), Find(Info)];
        var endPopup = Find(EndPopup);
        if (required.Contains(null) || endPopup == null && eventType != Race)
        {
            logger.Error($"theme assets are missing for tournament {Id}. Ending event.\n{string.Join(",", clientAssets.Select(asset => asset?.Name))}", Tournament);
            return false;
        }

        (_popupAsset, _joinPopupAsset, _iconAsset, _infoAsset, _endRoundPopupAsset) = (required[0], required[1], required[2], required[3], endPopup);
        Assets = [.. required.Append(endPopup).OfType<IAsset>()];
        if (eventSubType == EGT)
            return true;

        (_areYouSureAsset, AreYouSureV2Asset) = (Find(LiveOpConst.AreYouSure), Find(ARE_YOU_SURE_V2));
        (PreLevelAsset, _leaderboardBackgroundAsset) = (Find(TournamentLiveOpConst.PreLevel), GetAsset(clientAssets, Popup, Background));
        _ftueParts = [.. Enumerable.Range(1, StreakQuestFtueStepsAmount).Select(step => GetAsset(clientAssets, "ftue", $"ftue_0{step}")).OfType<IAsset>()];
        return true;

        IAsset? Find(string key) => GetAsset(clientAssets, key, key);
    }

    /// <param name="step">1 for the first.</param>
    public IAsset? GetFtueAsset(int step) => _ftueParts.ElementAtOrDefault(step - 1);

    public IAsset? GetLeaderboardBackgroundAsset() => _leaderboardBackgroundAsset;

    /// <summary>The caller releases the picture.</summary>
    public Task<AreYouSureAssets?> GetAreYouSureAssets() => ThemeWarning.LoadAsync(assetManager, _areYouSureAsset, nameof(TournamentLiveOpViewController));

    private IAsset? GetAsset(List<LiveOpThemeAssetData> clientAssets, string bundleKey, string assetKey) => EventSubType == EGT
        ? new AddressableAsset(EgtAssets + assetKey)
        : clientAssets.Find(asset => asset?.Name == bundleKey)?.Url is { } url ? bundles.Register(url).GetAsset(assetKey) : null;
}
