using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.Environments;

/// <summary>The backends that this build knows, and which of them it talks to.</summary>
public sealed record BackendEnvironmentModel
{
    public const string AutoGameName = "auto";

    /// <summary>Finds the game's short name in the address of a stage backend: the "vi" of "api-stage.vi.oravine.test".</summary>
    public const string StageGamePattern = @"(?<=\.)[a-z]+(?=\.oravine\.test)";

    public const string StageEnvironmentPattern = "(?<=-)stage";
    public const string RcEnvironmentPattern = "(?<=-)rc";

    private static readonly string[] GameNames = [AutoGameName, "vi", "vq"];
    private static readonly Dictionary<string, string> AdminStaticUriMap = [];
    private static BackendEnvironmentModel? _current;

    static BackendEnvironmentModel() => Stage.Closed += static () => _current = null;

    /// <summary>That of the settings. It outlives a soft restart, with the addresses that a document has changed.</summary>
    public static BackendEnvironmentModel Current
    {
        get => _current ??= SettingsFile.Load<BackendEnvironmentModel>(nameof(BackendEnvironmentModel));
        set => _current = value;
    }

    public IReadOnlyList<BackendEnvironment> BackendEnvironments { get; init; } = [];

    public BackendEnvironmentKind BackendType { get; init; }

    /// <summary>The name of a test backend; empty for none.</summary>
    public string OnDemandEnvironmentName { get; init; } = "";

    /// <summary>Whose static files a test backend uses.</summary>
    public string AdminName { get; init; } = "";

    /// <summary>Which game's stage backend is meant.</summary>
    public string GameName { get; init; } = AutoGameName;

    /// <summary>Where the document lies that tells of a backend that has moved.</summary>
    public string? PrimaryDocumentUrl { get => BackendHost.Fill(field); init; }

    public string? FallbackDocumentUrl { get => BackendHost.Fill(field); init; }

    public BackendEnvironment? Environment => GetBackendEnvironment();

    public static IReadOnlyList<string> GetGameNames() => GameNames;

    public static IEnumerable<string> GetAdminNames() => AdminStaticUriMap.Keys;

    public static string GetAdminStaticUri(string? adminName) => AdminStaticUriMap.GetValueOrDefault(adminName ?? "", "");

    public static bool IsSelectedEnvironmentValid(BackendEnvironmentKind value) => Enum.IsDefined(value);

    /// <summary>None when the list lacks the selected kind.</summary>
    public BackendEnvironment? GetBackendEnvironment()
    {
        var environment = ApplyGame(FindSelected());
        if (OnDemandEnvironmentName.Length == 0)
            return environment;
        if (environment == null)
            throw MissingEnvironment();
        if (BackendType == BackendEnvironmentKind.Prod)
            return environment;

        var pattern = BackendType == BackendEnvironmentKind.Stage ? StageEnvironmentPattern : RcEnvironmentPattern;
        return environment.OnDemand(OnDemandEnvironmentName, pattern, AdminName, GetAdminStaticUri(AdminName));
    }

    public BackendEnvironment? ApplyGame(BackendEnvironment? env) =>
        env is { Type: BackendEnvironmentKind.Stage } && GameName != AutoGameName && GameNames.Contains(GameName) ? env.ForGame(GameName, StageGamePattern) : env;

    /// <summary>Only a production backend can move.</summary>
    public void UpdateFromRemote(BackendEnvironmentDomainData? remoteData)
    {
        if (remoteData == null || GetBackendEnvironment() is not { Type: BackendEnvironmentKind.Prod } environment)
            return;

        environment.UpdateRemoteLoggerUrl(remoteData.RemoteLoggerUrl);
        environment.UpdateWebSocketUrl(remoteData.WebSocketUrl);
        environment.UpdateApiGatewayUrl(remoteData.ApiGatewayUrl);
    }

    internal NullReferenceException MissingEnvironment() => new($"{BackendType} configuration is null! please define a new one prior to building!");

    // Some services ask in every frame, so this leaves no garbage.
    private BackendEnvironment? FindSelected()
    {
        for (var i = 0; i < BackendEnvironments.Count; i++)
        {
            if (BackendEnvironments[i].Type == BackendType)
                return BackendEnvironments[i];
        }

        return null;
    }
}
