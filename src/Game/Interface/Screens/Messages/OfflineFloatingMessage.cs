/*
 * Picks a translation key by the type of message, with "offline_general" for types that have no
 * case. The same English default text goes with each key, so it must suit them all.
 */
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Tells the player what needs the internet.</summary>
public static class OfflineFloatingMessage
{
    private const string Fallback = "Connect to the internet!";

    public static Text Of(FloatingMessageType type) => Text.Of(type switch
    {
        FloatingMessageType.EnteringToEGT => "offline_egt",
        FloatingMessageType.InsufficientCachedLevels => "offline_end_levels",
        FloatingMessageType.InsufficientCoins => "offline_insufficient_coins",
        FloatingMessageType.PurchaseUnavailable => "offline_purchase_unavailable",
        _ => "offline_general",
    }, Fallback);
}
