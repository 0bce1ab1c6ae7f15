/*
 * Plays the attribution service inside the process and answers through the callbacks given to
 * Init. Start waits for the start that the base class plays, reports where the installation came
 * from, and only then listens for further links until Dispose. Init must come before that start
 * completes, or nothing is reported; SubscribeForDeepLink must come before a link does, or that
 * link is dropped. Events and purchases only land in the base class's list of reports.
 */
using System.Text.RegularExpressions;
using System.Web;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>
/// Stands in for the attribution service. Every installation is organic, unless the game is opened with an invitation:
/// <c>oravine://invite?deep_link_sub1=TOKEN</c>, or any other link with that field.
/// </summary>
public sealed partial class StandInAttribution : StandInService, IAttributionSdk, IDisposable
{
    private const string TokenField = "deep_link_sub1";
    /// <summary>
    /// Kept in the preferences, so it tells the first launch of an installation from later ones.
    /// </summary>
    private const string LaunchedKey = "attribution_has_launched";

    private IAttributionCallbacks? _callbacks;
    private bool _wantsDeepLinks;

    public string DeviceId => "stand-in";

    public string? CustomerUserId { get; private set; }

    public AttributionConsent? Consent { get; private set; }

    public string? UninstallToken { get; private set; }

    public void Init(string developerKey, string? appId, IAttributionCallbacks callbacks) => _callbacks = callbacks;

    public void SetCustomerUserId(string? id) => CustomerUserId = id;

    public void SubscribeForDeepLink() => _wantsDeepLinks = true;

    public void SetConsentData(AttributionConsent consent) => Consent = consent;

    /// <summary>
    /// Begin runs before this returns, so IsStarted is set at once, while the report follows when
    /// the start has finished.
    /// </summary>
    public void Start() => ReportAfter(Begin()).Forget();

    public void UpdateUninstallToken(string token) => UninstallToken = token;

    /// <summary>It keeps no log: the texts may hold an invitation's token.</summary>
    public void Log(string callback, string? text)
    {
    }

    public void SendEvent(string name, IReadOnlyDictionary<string, string?> parameters) => Keep(name, parameters);

    /// <summary>
    /// The price stays a text among the parameters, so the report has no Value; the public key is
    /// not kept.
    /// </summary>
    public void ValidateAndSendInAppPurchase(string publicKey, string? signature, string? purchaseData, string price, string? currency) =>
        Keep<string?>(Purchase, [new("signature", signature), new("purchase_data", purchaseData), new("price", price)], currency: currency);

    public void Dispose()
    {
        // Without this the platform's event would go on holding and calling this object. Removing
        // a handler that was not added yet does no harm.
        Platform.LinkReceived -= ReportDeepLink;
        _callbacks = null;
    }

    /// <summary>None for a link that is no invitation.</summary>
    private static string? ReadToken(string link)
    {
        if (link.Length == 0)
            return null;
        if (Uri.TryCreate(link, UriKind.Absolute, out var address))
        {
            var token = HttpUtility.ParseQueryString(address.Query)[TokenField];
            if (token == null ? address.Host != "invite" : Token().IsMatch(token))
                return token;
        }

        Engine.Log.Warning("The link that opened the game is malformed, and is ignored", "AppsFlyer");
        return null;
    }

    /// <summary>
    /// The anchors cover the whole text, so not even a trailing line break passes.
    /// </summary>
    [GeneratedRegex(@"\A[\w.~+/=-]{1,512}\z")]
    private static partial Regex Token();

    private async Task ReportAfter(Task start)
    {
        await start;
        // Checked after the wait, because Dispose may have come in between; returning here also
        // keeps the link handler from being added.
        if (_callbacks is not { } callbacks)
            return;
        // Read before it is set, and flushed before the callback runs, so a failure in the
        // callback does not make the next launch count as the first.
        var isFirst = !Preferences.Current.GetBool(LaunchedKey);
        Preferences.Current.Set(LaunchedKey, true);
        Preferences.Current.Flush();

        // An invitation that brings a new player is the installation's source; a later one is only a link.
        callbacks.onConversionDataSuccess(Json.Write(isFirst && ReadToken(Platform.Link) is { } token
            ? new { af_status = "Non-organic", is_first_launch = true, media_source = "invite", campaign = "invite_friends", deep_link_sub1 = token }
            : (object)new { af_status = "Organic", is_first_launch = isFirst }));
        // On the first launch the token has already gone out with the conversion data, so the link
        // is not told twice.
        if (!isFirst)
            ReportDeepLink(Platform.Link);
        Platform.LinkReceived += ReportDeepLink;
    }

    private void ReportDeepLink(string link)
    {
        if (_wantsDeepLinks && ReadToken(link) is { } token)
            _callbacks?.onDeepLinking(Json.Write(new { status = "FOUND", deepLink = new { deep_link_sub1 = token, af_c_id = "invite_friends_c_id" } }));
    }
}
