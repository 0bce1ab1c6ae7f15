using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile;

/// <inheritdoc cref="IPlayerCredentialsService"/>
public sealed class PlayerCredentialsService(
    ISaveLoadData<LiveEventCredentialsDataModel> storage, ICosmeticsService cosmetics, IConfigDefaultsService configDefaults, IAuthService auth,
    IPerksService perks) : IPlayerCredentialsService
{
    /// <summary>Stands for the picture from the social network wherever icons have numbers.</summary>
    public const int SocialImageId = 1000;

    public event Action? OnCredentialEntered;

    public ICosmeticsService Cosmetics => cosmetics;

    public string? PlayerAvatarUrl
    {
        get => Model.AvatarUrl;
        set
        {
            if (Model.AvatarUrl != value)
                Change(model => model.AvatarUrl = value);
        }
    }

    public bool CanUseGoldenName => perks.IsPerkActive(PerkType.GoldenFrameAndName);

    public bool UseGoldenName => CanUseGoldenName && Model.useGoldenName;

    public bool SocialProfileEnabled => configDefaults.GetToggle("social_profile_enabled", false);

    private LiveEventCredentialsDataModel Model => storage.Load();

    private PlayerCosmeticState State => Model.cosmetics ??= new();

    private bool IsConnectedToFacebook => auth is { HasState: true, Provider: AuthProviders.Facebook };

    private bool ShouldUseSocialAvatar => IsConnectedToFacebook && Model.ShouldUseSocialAvatar;

    private bool HasSocialIcon => SocialProfileEnabled && ShouldUseSocialAvatar && !string.IsNullOrEmpty(Model.AvatarUrl);

    public bool SetGoldenName(bool golden)
    {
        if (golden && !CanUseGoldenName)
            return false;
        Change(model => model.useGoldenName = golden);
        return true;
    }

    public string GetPlayerName() => Model.name;

    public int GetPlayerIconIdOrAvatarId() => HasSocialIcon ? SocialImageId : Model.iconId;

    public int GetPlayerIconId() => Model.iconId;

    public int GetPlayerFrameIndex() => Model.frameIndex;

    public void SetPlayerFrameIndex(int frameIndex) => Change(model =>
    {
        LegacyCosmetics.RecordFrameOwnership(State, model.frameIndex);
        model.frameIndex = frameIndex;
        LegacyCosmetics.UpdateFrameSelection(State, frameIndex);
    });

    public void UpdateCredentials(string name, int iconId)
    {
        var wasEntered = Model.entered;
        Change(model =>
        {
            Enter(name, iconId);
            if (IsConnectedToFacebook && SocialProfileEnabled)
                (model.ShouldUseSocialAvatar, model.ShouldUseSocialName) = (iconId == SocialImageId, false);
        }, beforeTelling: OnCredentialEntered);
        Publish(iconId, "user", wasEntered);
    }

    public bool UpdateCredentials(string name, IReadOnlyDictionary<CosmeticType, string>? cosmeticChanges)
    {
        var wasEntered = Model.entered;
        if (!cosmetics.SaveSelection(cosmeticChanges))
            return false;

        Change(model => (model.name, model.entered, model.ShouldUseSocialName) = (PlayerName.Clean(name), true, false), beforeTelling: OnCredentialEntered);
        Publish(GetPlayerIconIdOrAvatarId(), "user", wasEntered);
        return true;
    }

    public bool IsEntered() => Model.entered;

    public void ResetCredential() => Change(model =>
    {
        (model.name, model.iconId, model.entered) = ("", 0, false);
        (model.ShouldUseSocialName, model.ShouldUseSocialAvatar) = (true, true);
        State.selectedAvatarIconId = LegacyCosmetics.Icon(0);
    });

    public void CreateSocialProfile(string name, string? socialAvatarUrl)
    {
        var (wasEntered, iconId) = (Model.entered, CredentialsUtils.RandomizeIconId());
        Change(model =>
        {
            model.AvatarUrl = socialAvatarUrl;
            Enter(name, iconId);
        }, beforeTelling: OnCredentialEntered);
        Publish(iconId, "auto", wasEntered);
        SignalBus.Get<SocialProfileCreatedSignal>().Invoke();
    }

    public void UpdateSocialProfile(string? name, string? socialAvatarUrl)
    {
        var newUrl = string.IsNullOrEmpty(socialAvatarUrl) ? Model.AvatarUrl : socialAvatarUrl;
        var newName = Model.ShouldUseSocialName && PlayerName.Clean(name) is { Length: > 0 } clean ? clean : Model.name;
        if ((newName, newUrl) == (Model.name, Model.AvatarUrl))
            return;

        Change(model => (model.name, model.AvatarUrl) = (newName, newUrl));
        Publish(Model.iconId, "auto", Model.entered);
    }

    public void ResetSocialAvatar() => Change(model => (model.AvatarUrl, model.ShouldUseSocialAvatar) = (null, true));

    public string GetSocialAvatarUrlToShow() => ShouldUseSocialAvatar ? Model.AvatarUrl ?? "" : "";

    public string GetAvatarType() =>
        !Model.entered ? PlayerAvatarTypes.NotExists : HasSocialIcon ? PlayerAvatarTypes.SocialMediaAvatar : PlayerAvatarTypes.GenericAvatar;

    /// <summary>What reports say of an icon.</summary>
    internal static string ReportedAvatar(LiveEventCredentialsDataModel model, int iconId) =>
        (iconId == SocialImageId || model.ShouldUseSocialAvatar) && !string.IsNullOrEmpty(model.AvatarUrl) ? "facebook_avatar" : $"{iconId}";

    private void Enter(string name, int iconId)
    {
        (Model.name, Model.entered) = (PlayerName.Clean(name), true);
        if (iconId == SocialImageId)
            return;
        Model.iconId = iconId;
        State.selectedAvatarIconId = LegacyCosmetics.Icon(iconId);
    }

    private void Change(Action<LiveEventCredentialsDataModel> change, Action? beforeTelling = null)
    {
        change(Model);
        storage.Save(Model);
        beforeTelling?.Invoke();
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
    }

    private void Publish(int iconId, string source, bool wasEntered) => SignalBus.Get<SocialProfileUpdateSignal>().Invoke(new(
        Model.name, ReportedAvatar(Model, iconId), source, wasEntered ? "update" : "create",
        cosmetics.GetSelectedId(CosmeticType.AvatarFrame) ?? "", cosmetics.GetSelectedId(CosmeticType.AvatarBadge) ?? ""));
}
