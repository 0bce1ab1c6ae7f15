namespace Oravine.Game.Base.Network;

/// <summary>Shows the backend who asks: the device when it logs in, else the player.</summary>
public sealed class AuthenticationHeaderProvider : IHttpHeaderProvider
{
    public const string HeaderName = "Authorization";

    private const string Scheme = "Bearer ";

    private Dictionary<string, string?>? _userHeaders;

    /// <summary>The token of the last login.</summary>
    public string? UserToken
    {
        get;
        set
        {
            field = value;
            _userHeaders = Bearer(value);
        }
    }

    public string? DeviceToken { get; set; }

    /// <summary>The device was registered in this run.</summary>
    public bool IsDeviceTokenNew { get; set; }

    public static bool IsLogin(Uri uri) => uri.LocalPath.Contains("users/login", StringComparison.Ordinal);

    public static bool HasToken(IReadOnlyDictionary<string, string> headers) =>
        headers.TryGetValue(HeaderName, out var value) && value.Length > Scheme.Length;

    public IReadOnlyDictionary<string, string?>? GetHeadersForUri(Uri uri) => IsLogin(uri) ? Bearer(DeviceToken) : _userHeaders;

    private static Dictionary<string, string?> Bearer(string? token) => new() { [HeaderName] = Scheme + token };
}
