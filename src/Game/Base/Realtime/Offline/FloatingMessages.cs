using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>Why something needs the internet.</summary>
public enum FloatingMessageType
{
    General = 0,
    EnteringToEGT = 1,
    InsufficientCachedLevels = 2,
    InsufficientCoins = 3,
    PurchaseUnavailable = 4,
}

/// <summary>The player is to be told that something can't be done offline.</summary>
public sealed class ShowOfflineFloatingMessageSignal : Signal<FloatingMessageType>;

/// <summary>Something that a tap opens online, and not offline.</summary>
public interface IBadgeClickHandler
{
    void OnClickOnline();

    void OnClickOffline();
}

/// <summary>An icon was set up: its id, and who answers its taps.</summary>
public sealed class RegisterBadgeClickSignal : Signal<string, IBadgeClickHandler>;

/// <summary>An icon is gone: its id.</summary>
public sealed class UnregisterBadgeClickSignal : Signal<string>;
