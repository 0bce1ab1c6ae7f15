/*
 * Mirrors the opt-out in PlayerData into Preferences, which can be read without a login.
 * InitializeAsync takes the stored value as its starting point, the authentication signal opens
 * the gate, and from then on Tick writes when the player's value differs from the last one known.
 * Eligibility is worked out separately, from client defaults and the country code.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Consent.Privacy;

/// <summary>Copies the player's do-not-sell choice into a preference, where services that start before the login find it.</summary>
public sealed class CcpaProvider(IConfigDefaultsService defaults, IUserInfo userInfo) : ICcpaConsentProvider, IService, ITickable
{
    public const string CcpaPrefsKey = "CCPA_Consent_Opted_Out";

    private readonly Subscriptions _subscriptions = new();
    private bool _optedOutInternal;
    private bool _playerAuthenticated;

    public static bool ReadOptOutFromDisk() => Preferences.Current.GetInt(CcpaPrefsKey) == 1;

    public bool CcpaOptedIn() => !ReadOptOutFromDisk();

    public bool CcpaEligible()
    {
        if (!defaults.GetClientDefault("clientCCPASettings", false))
            return false;

        // An empty list means every country. Otherwise "us,ca" becomes US and CA, and CountryCode
        // must match one of them exactly, capitals included.
        var countries = defaults.GetClientDefault("clientCCPACountries", "").ToUpperInvariant();
        return countries.Length == 0 || countries.Split(',').Any(code => code == userInfo.CountryCode);
    }

    public Task InitializeAsync()
    {
        (_playerAuthenticated, _optedOutInternal) = (false, ReadOptOutFromDisk());
        _subscriptions.On<OnAuthenticationFinishedSignal>(() => _playerAuthenticated = true);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _playerAuthenticated = false;
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Tick()
    {
        // Before authentication PlayerData is not compared, so the stored choice stays as it is.
        if (!_playerAuthenticated || PlayerData.CCPAToggleDisabled == _optedOutInternal)
            return;

        _optedOutInternal = PlayerData.CCPAToggleDisabled;
        UpdateConsentInDisk(_optedOutInternal);
    }

    private static void UpdateConsentInDisk(bool optedOut)
    {
        // Only 1 means opted out; opting in removes the key.
        if (optedOut)
            Preferences.Current.Set(CcpaPrefsKey, 1);
        else
            Preferences.Current.Delete(CcpaPrefsKey);
    }
}
