using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile;

/// <summary>Brings the numbered icons and frames of older versions and the items of the configuration together.</summary>
public sealed class PlayerCosmeticsService(
    ISaveLoadData<LiveEventCredentialsDataModel> storage,
    IReadOnlyConfigurationResolver configuration,
    IConfigDefaultsService configDefaults,
    IAuthService auth,
    ICosmeticAssetResolver assets,
    CosmeticRewardPresentation rewardPresentation,
    IPerksService perks) : ICosmeticsService
{
    private const string LegacyPrefix = "legacy.";

    public ICosmeticsConfig Configuration { get; } =
        new CosmeticsConfigWithDefaults(() => configuration.AdminConfiguration?.AvatarCosmetics, () => assets.LocalItems);

    public IReadOnlyList<string> OwnedCosmeticIds => State.ownedCosmeticIds!;

    private LiveEventCredentialsDataModel Model => storage.Load();

    private bool HasFacebookAvatar => configDefaults.GetToggle("social_profile_enabled", false)
        && auth is { HasState: true, Provider: AuthProviders.Facebook } && !string.IsNullOrEmpty(Model.AvatarUrl);

    private bool HasGoldenFrame => perks.IsPerkActive(PerkType.GoldenFrameAndName);

    /// <summary>What the player owns and wears, in its present form.</summary>
    private PlayerCosmeticState State
    {
        get
        {
            var state = Model.cosmetics ??= new();
            state.ownedCosmeticIds ??= [];
            state.processedRewardIds ??= [];
            var changed = LegacyCosmetics.MigrateFrameIds(state);
            changed |= LegacyCosmetics.RecordFrameOwnership(state, Model.frameIndex);
            changed |= HasGoldenFrame && LegacyCosmetics.RecordFrameOwnership(state, 1);
            if (!state.migrated)
            {
                state.selectedAvatarIconId ??= HasFacebookAvatar && Model.ShouldUseSocialAvatar ? LegacyCosmetics.Facebook : LegacyCosmetics.Icon(Model.iconId);
                state.selectedAvatarFrameId ??= LegacyCosmetics.Frame(Model.frameIndex);
                state.selectedAvatarBadgeId ??= "";
                changed = state.migrated = true;
            }

            if (changed)
                storage.Save(Model);
            return state;
        }
    }

    public IReadOnlyList<ICosmeticItemConfig> GetItems(CosmeticType type) =>
        [.. Catalogue(type).Where(item => item.IsVisibleWhenLocked || IsAvailable(item))];

    public string? GetSelectedId(CosmeticType type)
    {
        var selected = State.GetSelectedId(type);
        if (type != CosmeticType.AvatarIcon)
            return selected;
        if (HasFacebookAvatar && Model.ShouldUseSocialAvatar)
            return LegacyCosmetics.Facebook;
        return PresentIcon(string.IsNullOrEmpty(selected) || selected == LegacyCosmetics.Facebook ? LegacyCosmetics.Icon(Model.iconId) : selected);
    }

    public string? GetDisplayId(CosmeticType type, string? selectedId)
    {
        selectedId = Present(type, selectedId);
        var available = Catalogue(type).Where(item => item.Id != LegacyCosmetics.NormalFrame && IsAvailable(item)).ToList();
        if (available.Exists(item => item.Id == selectedId))
            return selectedId;
        if (type == CosmeticType.AvatarBadge)
            return "";
        return (available.Find(item => item.IsDefault) ?? available.FirstOrDefault())?.Id
            ?? (type == CosmeticType.AvatarFrame ? LegacyCosmetics.NormalFrame : null);
    }

    public bool CanSelect(CosmeticType type, string? id)
    {
        if (type == CosmeticType.AvatarBadge && string.IsNullOrEmpty(id))
            return true;
        id = Present(type, id);
        return Catalogue(type).Any(item => item.Id == id && IsAvailable(item));
    }

    public bool SaveSelection(IReadOnlyDictionary<CosmeticType, string>? changes)
    {
        if (changes == null || !changes.All(change => CanSelect(change.Key, change.Value)))
            return false;
        if (changes.Count == 0)
            return true;

        var state = State;
        foreach (var (type, id) in changes)
        {
            state.Select(type, Present(type, id));
            if (type != CosmeticType.AvatarIcon)
                continue;
            Model.ShouldUseSocialAvatar = id == LegacyCosmetics.Facebook;
            if (LegacyCosmetics.TryGetIcon(id, out var icon))
                Model.iconId = icon;
        }

        storage.Save(Model);
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
        return true;
    }

    public bool IsCosmeticReward(string? id) => !string.IsNullOrEmpty(id) && !id.StartsWith(LegacyPrefix, StringComparison.Ordinal)
        && (Configuration.TryGetItem(id, out _) || OwnedCosmeticIds.Contains(id));

    public bool TryGrant(string? id, string? rewardId, string? source)
    {
        if (!IsCosmeticReward(id))
            return false;

        var state = State;
        var processedKey = string.IsNullOrEmpty(rewardId) ? null : $"{rewardId.Length}:{rewardId}{id}";
        if (processedKey != null && state.processedRewardIds!.Contains(processedKey))
            return false;

        Configuration.TryGetItem(id, out var item);
        var previousId = item == null ? null : GetDisplayId(item.Type, GetSelectedId(item.Type));
        var isNew = state.TryAddOwnedItem(id);
        var isPutOn = isNew && item != null && PutOn(item, previousId);
        if (processedKey != null)
            state.processedRewardIds!.Add(processedKey);
        storage.Save(Model);

        if (isPutOn)
        {
            SignalBus.Get<SocialProfileUpdateSignal>().Invoke(new(
                Model.name, PlayerCredentialsService.ReportedAvatar(Model, Model.iconId), "auto", "update",
                state.selectedAvatarFrameId ?? "", state.selectedAvatarBadgeId ?? ""));
        }

        if (!isNew)
        {
            SignalBus.Get<CosmeticDuplicateRewardSignal>().Invoke(id!, rewardId ?? "", source ?? "");
            return false;
        }

        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
        if (item != null)
            SignalBus.Get<CosmeticItemGrantedSignal>().Invoke(item);
        return true;
    }

    public IAsset? GetAsset(string? id)
    {
        id = LegacyCosmetics.CanonicalFrameId(PresentIcon(id));
        Configuration.TryGetItem(id, out var item);
        if (LegacyCosmetics.TryGetIcon(id, out var icon))
            return assets.Resolve(item) ?? new ResourceAsset($"avatars/{icon}");
        return id == LegacyCosmetics.Facebook && HasFacebookAvatar ? new RemoteRawTextureAsset(Model.AvatarUrl!) : assets.Resolve(item);
    }

    public IAsset? GetPublicAsset(CosmeticType type, string? id)
    {
        id = LegacyCosmetics.CanonicalFrameId(id);
        if (LegacyCosmetics.TryGetIcon(id, out _))
            return GetAsset(id);
        return Configuration.TryGetItem(id, out var item) && item.Type == type ? assets.Resolve(item) : null;
    }

    // New frames and badges are worn at once, but the frames of the passes stay. Icons are the player's own choice.
    private bool PutOn(ICosmeticItemConfig item, string? previousId)
    {
        var state = State;
        var selected = state.GetSelectedId(item.Type);
        var staysInPass = item.Type == CosmeticType.AvatarFrame && LegacyCosmetics.GetFrameIndex(selected) > 0 && CanSelect(item.Type, selected);
        if (item.Type == CosmeticType.AvatarIcon || staysInPass || selected == item.Id)
            return false;
        rewardPresentation.Hold(item.Type, item.Id, previousId);
        state.Select(item.Type, item.Id);
        return true;
    }

    /// <summary>All items of a kind: those of the configuration, then those that older versions brought along.</summary>
    private IEnumerable<ICosmeticItemConfig> Catalogue(CosmeticType type)
    {
        var configured = Configuration.GetItems(type).Where(item => !item.Id.StartsWith(LegacyPrefix, StringComparison.Ordinal));
        return configured.Concat(type switch
        {
            CosmeticType.AvatarIcon => LegacyIcons(),
            CosmeticType.AvatarFrame => LegacyFrames(),
            _ => [],
        });
    }

    private IEnumerable<ICosmeticItemConfig> LegacyIcons()
    {
        for (var i = 0; i < CredentialsUtils.IconCount; i++)
        {
            var id = LegacyCosmetics.Icon(i);
            if (PresentIcon(id) == id)
                yield return new CosmeticItemConfig { id = id, isFree = true, isDefault = i == 0 };
        }

        if (HasFacebookAvatar)
            yield return new CosmeticItemConfig { id = LegacyCosmetics.Facebook, isFree = true };
    }

    private IEnumerable<ICosmeticItemConfig> LegacyFrames()
    {
        yield return new CosmeticItemConfig { id = LegacyCosmetics.NormalFrame, type = CosmeticType.AvatarFrame, isFree = true, isDefault = true };
        foreach (var id in new[] { LegacyCosmetics.ConfiguredPassFrame, LegacyCosmetics.ConfiguredPremiumFrame })
        {
            if (!IsConfigured(id, CosmeticType.AvatarFrame))
                yield return new CosmeticItemConfig { id = id, type = CosmeticType.AvatarFrame, isVisibleWhenLocked = false };
        }
    }

    private bool IsAvailable(ICosmeticItemConfig item) => LegacyCosmetics.GetFrameIndex(item.Id) switch
    {
        1 => HasGoldenFrame || Model.frameIndex == 1,
        2 => Model.frameIndex == 2,
        _ => item.IsFree || OwnedCosmeticIds.Contains(item.Id),
    };

    /// <summary>The id under which an item is kept now.</summary>
    private string? Present(CosmeticType type, string? id) => type switch
    {
        CosmeticType.AvatarIcon => PresentIcon(id),
        CosmeticType.AvatarFrame => LegacyCosmetics.CanonicalFrameId(id),
        _ => id,
    };

    // The configuration may bring numbered icons of its own, in place of those of the game.
    private string? PresentIcon(string? id)
    {
        if (!LegacyCosmetics.TryGetIcon(id, out var icon))
            return id;
        var configured = LegacyCosmetics.ConfiguredIcon(icon);
        return IsConfigured(configured, CosmeticType.AvatarIcon) ? configured : LegacyCosmetics.Icon(icon);
    }

    private bool IsConfigured(string id, CosmeticType type) => Configuration.TryGetItem(id, out var item) && item.Type == type;
}
