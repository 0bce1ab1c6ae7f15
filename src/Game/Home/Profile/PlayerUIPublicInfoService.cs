using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile.Editing;

namespace Oravine.Game.Home.Profile;

/// <summary>How the player appears in tables and lanes.</summary>
/// <param name="AvatarFrameIndex">The numbered frame: 0 none, 1 pass, 2 premium.</param>
public sealed record PlayerUIInfoData(
    string NickName, int IconID, int AvatarFrameIndex, string? SocialAvatarUrl, string? AvatarIconId, string? AvatarFrameId, string? AvatarBadgeId, bool UseGoldenName);

/// <summary>The player's public face, for features that show it beside others.</summary>
public interface IPlayerUIPublicInfoService
{
    /// <summary>As it is now.</summary>
    PlayerUIInfoData PlayerUIInfoData { get; }

    /// <summary>Whether the player has chosen a name.</summary>
    bool CredentialsIsUpdated { get; }

    /// <summary>Queues the choice of name and face in the lobby, unless it waits there already.</summary>
    void OpenCredentialsPopup(string source, int priority);
}

/// <inheritdoc cref="IPlayerUIPublicInfoService"/>
public sealed class PlayerUIPublicInfoService(IActionSequencerService actionSequencer, IPlayerCredentialsService credentials, IPerksService perks)
    : IPlayerUIPublicInfoService, IService
{
    private const int PassFrame = 1;

    private bool _isCredentialsPopupDisplayed;
    private string? _source;

    /// <summary>The pop-up has closed; tells whether the player has a name now.</summary>
    public event Action<bool>? OnCredentialsUpdated;

    public PlayerUIInfoData PlayerUIInfoData => new(
        credentials.GetPlayerName(), credentials.GetPlayerIconId(), GetPlayerIndexFrame(), credentials.GetSocialAvatarUrlToShow(),
        credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarIcon), credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarFrame),
        credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarBadge), credentials.UseGoldenName);

    public bool CredentialsIsUpdated => credentials.IsEntered();

    public Task InitializeAsync()
    {
        credentials.OnCredentialEntered += SendCredentialsEnteredSignal;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        credentials.OnCredentialEntered -= SendCredentialsEnteredSignal;
        return Task.CompletedTask;
    }

    public int GetPlayerIndexFrame()
    {
        var saved = credentials.GetPlayerFrameIndex();
        return perks.IsPerkActive(PerkType.GoldenFrameAndName) ? Math.Max(saved, PassFrame) : saved;
    }

    public void OpenCredentialsPopup(string source, int priority)
    {
        if (_isCredentialsPopupDisplayed)
            return;
        (_source, _isCredentialsPopupDisplayed) = (source, true);
        var action = new EnterCredentialsPopUpAction(priority, OnCredentialsPopupClosed);
        action.Cancelled += _ => _isCredentialsPopupDisplayed = false;
        actionSequencer.AddAction(SequenceKind.Lobby, action);
    }

    private void OnCredentialsPopupClosed()
    {
        _isCredentialsPopupDisplayed = false;
        OnCredentialsUpdated?.Invoke(CredentialsIsUpdated);
    }

    // Once in a run: only the first name opens anything.
    private void SendCredentialsEnteredSignal()
    {
        credentials.OnCredentialEntered -= SendCredentialsEnteredSignal;
        SignalBus.Get<OnCredentialsEnteredSignal>().Invoke(_source);
    }
}

[RootInstaller]
public sealed class PlayerUIPublicInfoInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PlayerUIPublicInfoService>().AsInterfaces();
}
