using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Attribution;

/// <summary>Whether the attribution service has found a link behind the game's opening.</summary>
public enum DeepLinkStatus { Found, NotFound, Error }

/// <summary>A link that has opened the game.</summary>
/// <param name="DeepLink">Its fields; a text is a string here.</param>
public sealed record DeepLinkEventsArgs(DeepLinkStatus Status, IReadOnlyDictionary<string, object?>? DeepLink)
{
    /// <summary>What can't be read has the status of an error.</summary>
    public static DeepLinkEventsArgs Read(string? response)
    {
        try
        {
            var fields = CallbackTexts.ToDictionary(response);
            var status = fields?.GetValueOrDefault("status") switch
            {
                "FOUND" => DeepLinkStatus.Found,
                "NOT_FOUND" => DeepLinkStatus.NotFound,
                _ => DeepLinkStatus.Error,
            };
            return new(status, CallbackTexts.ToDictionary(fields?.GetValueOrDefault("deepLink")?.ToString()));
        }
        catch (JsonException)
        {
            return new(DeepLinkStatus.Error, null);
        }
    }
}

/// <summary>The latest links, for those who begin to listen after they came.</summary>
public interface IAppsFlyerDeepLinkProvider
{
    /// <summary>The token of the invitation that brought the player.</summary>
    string? LastInviteToken { get; }

    DeepLinkEventsArgs? LastDeepLinkEventsArgs { get; }
}

/// <summary>An invitation has brought the player: its token.</summary>
public sealed class AppsFlyerConversionDeeplinkReceivedSignal : Signal<string>;

/// <summary>A link has opened the game.</summary>
public sealed class AppsFlyerDeeplinkReceivedSignal : Signal<DeepLinkEventsArgs>;

internal static class CallbackTexts
{
    /// <summary>None for an empty text.</summary>
    /// <exception cref="JsonException">It holds no object.</exception>
    public static Dictionary<string, object?>? ToDictionary(string? text) => string.IsNullOrEmpty(text) ? null : Json.Read<Dictionary<string, object?>>(text);
}
