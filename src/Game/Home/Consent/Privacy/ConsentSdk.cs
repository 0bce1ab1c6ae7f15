using Newtonsoft.Json.Linq;

namespace Oravine.Game.Home.Consent.Privacy;

/// <summary>Whom the consent service is started for.</summary>
public sealed record ConsentSdkParameters(string Language, string? CountryOverride, string? Identifier);

/// <summary>What the game asks of a consent-management service.</summary>
public interface IConsentSdk
{
    /// <summary>The stored choices: JSON, with the device's id under "identifier".</summary>
    string ProfilePath { get; }

    IReadOnlyList<string> GroupIds { get; }

    /// <summary>False when the start had an error.</summary>
    Task<bool> Start(ConsentSdkParameters parameters);

    void AcceptAll();

    void RejectAll();

    /// <summary>1 when the player has agreed.</summary>
    int GetConsentStatus(string groupId);
}

/// <summary>Stands in for a consent service: one choice in a file, and nothing leaves the machine.</summary>
public sealed class StandInConsentSdk : IConsentSdk
{
    private string? _identifier;

    /// <summary>The outcome of the next start.</summary>
    public Task<bool> Starting { get; set; } = Task.FromResult(true);

    public string ProfilePath => Path.Combine(Folders.Current.Persistent, "consent-profile.json");

    public IReadOnlyList<string> GroupIds { get; } = ["analytics", "advertising"];

    public Task<bool> Start(ConsentSdkParameters parameters)
    {
        _identifier = parameters.Identifier;
        return Starting;
    }

    public void AcceptAll() => Store(true);

    public void RejectAll() => Store(false);

    public int GetConsentStatus(string groupId) => (bool?)JObject.Parse(File.ReadAllText(ProfilePath))["granted"] == true ? 1 : 0;

    private void Store(bool isGranted) => File.WriteAllText(ProfilePath, new JObject { ["identifier"] = _identifier, ["granted"] = isGranted }.ToString());
}
