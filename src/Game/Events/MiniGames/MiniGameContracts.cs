using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Events.MiniGames;

/// <summary>A mini-game's event as the backend defines it. Times are the server's, in Unix milliseconds.</summary>
public sealed record MiniGameLiveOpData : ILiveOpData
{
    public string EventId { get; set; } = "";

    public string? EventType { get; set; }

    public string? EventSubType { get; set; }

    public long StartDate { get; set; }

    public long EndDate { get; set; }
}

/// <summary>The stages of a running mini-game.</summary>
public interface IMiniGameProgressionController
{
    /// <summary>From 0.</summary>
    int StageIndex { get; }
}

/// <summary>What the player can spend in a running mini-game.</summary>
public interface IMiniGameCurrencyController
{
    int CurrencyAmount { get; }

    void AddCurrency(int amount);
}

/// <summary>What a running mini-game has downloaded.</summary>
public interface IMiniGameLiveOpAssetController
{
    /// <summary>The canvases of its bundle "ftue" by their keys; none when the bundle or one of them is missing.</summary>
    IReadOnlyDictionary<string, IAsset>? GetTutorialAsset(List<string> assetKeys);
}

/// <summary>The badge of the mini-game whose event id is the key was tapped.</summary>
public sealed class MiniGameBadgeClickedSignal : IdentitySignal<string>;

public sealed record MiniGamePopupClosedPayload(string? PageName, string? ImpressionSource = null, string? ButtonType = null);

public sealed class MiniGamePopupClosedSignal : IdentitySignal<string, MiniGamePopupClosedPayload>;
