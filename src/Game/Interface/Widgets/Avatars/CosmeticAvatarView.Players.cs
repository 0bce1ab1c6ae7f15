using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Widgets.Avatars;

public sealed partial class CosmeticAvatarView
{
    private ICosmeticsService? _selectionService;
    private CosmeticRewardPresentation? _rewardPresentation;
    private bool _observingLocal;
    private bool _includeLocalFrame;
    private bool _deferCosmeticRewards;

    /// <summary>Shows what the player of this game wears, and follows its changes while the view is seen.</summary>
    /// <param name="deferCosmeticRewards">Whether a new item is only shown once its pop-up has presented it.</param>
    public void ShowLocal(bool includeFrame, bool deferCosmeticRewards = false)
    {
        if (QiroApplication.RootContext?.TryResolve<ICosmeticsService>() is not { } service)
        {
            Clear();
            ShowFallbackFrame(includeFrame);
            return;
        }

        if (deferCosmeticRewards)
            _rewardPresentation ??= QiroApplication.RootContainer.TryResolve<CosmeticRewardPresentation>();
        Show(service, service.GetSelectedId(CosmeticType.AvatarIcon), service.GetSelectedId(CosmeticType.AvatarFrame),
            service.GetSelectedId(CosmeticType.AvatarBadge), includeFrame, deferCosmeticRewards ? _rewardPresentation : null);
        (_observingLocal, _includeLocalFrame, _deferCosmeticRewards) = (true, includeFrame, deferCosmeticRewards);
        if (!IsLive)
            return;
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Subscribe(ShowLocalAgain);
        if (deferCosmeticRewards && _rewardPresentation != null)
            _rewardPresentation.Changed += ShowLocalAgain;
    }

    /// <summary>Shows a selection of the player's own items, saved or not. What is shown already stays.</summary>
    public void Show(ICosmeticsService service, string? icon, string? frame, string? badge, bool includeFrame, CosmeticRewardPresentation? rewardPresentation = null)
    {
        StopListening();
        if (service == _selectionService)
            _observingLocal = false;
        else
            Clear();
        if (Assets == null)
        {
            ShowFallbackFrame(includeFrame);
            return;
        }

        if (_selectionService == null)
        {
            _selectionService = service;
            if (_sourceImage != null)
            {
                _sourceImage.Unload();
                _sourceImage.IsHidden = true;
            }
        }

        DisplaysFrame = includeFrame;
        WhenLoaded = Task.WhenAll(
            ShowSelected(CosmeticType.AvatarIcon, icon, true, null),
            ShowSelected(CosmeticType.AvatarFrame, frame, includeFrame, rewardPresentation),
            ShowSelected(CosmeticType.AvatarBadge, badge, true, rewardPresentation));
    }

    /// <summary>Shows what another player wears.</summary>
    /// <param name="fallbackFrameIndex">The numbered frame of players whose game knows no others.</param>
    /// <param name="hasSocialAvatar">Whether the picture is the player's own, which no icon may cover.</param>
    public void ShowPublic(string? iconId, string? frameId, string? badgeId, int fallbackFrameIndex, bool hasSocialAvatar)
    {
        if (string.IsNullOrEmpty(frameId))
            frameId = LegacyCosmetics.Frame(fallbackFrameIndex);
        Clear();
        if (Assets == null || QiroApplication.RootContext?.TryResolve<ICosmeticsService>() is not { } service)
        {
            ShowFallbackFrame(true);
            return;
        }

        foreach (var layer in _layers)
            Prepare(layer);
        DisplaysFrame = true;
        var isNumbered = frameId == LegacyCosmetics.NormalFrame || LegacyCosmetics.GetFrameIndex(frameId) > 0;
        var fallbackFrameId = isNumbered ? frameId : LegacyCosmetics.Frame(fallbackFrameIndex);
        WhenLoaded = Task.WhenAll(
            LoadPublic(service, CosmeticType.AvatarIcon, hasSocialAvatar ? null : iconId, fallbackFrameId),
            LoadPublic(service, CosmeticType.AvatarFrame, frameId, fallbackFrameId),
            LoadPublic(service, CosmeticType.AvatarBadge, badgeId, fallbackFrameId));
    }

    public void ShowPublicBadge(string? badgeId)
    {
        Clear();
        if (Assets == null || string.IsNullOrEmpty(badgeId) || QiroApplication.RootContext?.TryResolve<ICosmeticsService>() is not { } service)
            return;
        var badge = LayerOf(CosmeticType.AvatarBadge);
        Prepare(badge);
        WhenLoaded = Load(badge, service.GetPublicBadgeAsset(badgeId), badge.Version);
    }

    /// <summary>The numbered frame that the player of this game wears.</summary>
    public static int GetLocalFrameIndex(int fallback) =>
        QiroApplication.RootContext?.TryResolve<ICosmeticsService>() is not { } service ? fallback
            : LegacyCosmetics.GetFrameIndex(service.GetDisplayId(CosmeticType.AvatarFrame, service.GetSelectedId(CosmeticType.AvatarFrame)));

    private void ShowLocalAgain() => ShowLocal(_includeLocalFrame, _deferCosmeticRewards);

    private void StopListening()
    {
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Unsubscribe(ShowLocalAgain);
        if (_rewardPresentation != null)
            _rewardPresentation.Changed -= ShowLocalAgain;
    }

    private Task ShowSelected(CosmeticType type, string? id, bool isVisible, CosmeticRewardPresentation? presentation)
    {
        var layer = LayerOf(type);
        var displayId = isVisible ? DisplayIdOf(type, id, presentation) : null;
        if (layer.Load != null && layer.DisplayId == displayId)
            return layer.Load;

        layer.DisplayId = displayId;
        layer.Clear(Assets);
        if (type == CosmeticType.AvatarBadge)
            ShowBadgeState(false);
        else if (type == CosmeticType.AvatarFrame)
            ShowFallbackFrame(false);
        Prepare(layer);
        return layer.Load = isVisible ? LoadSelected(layer, displayId, presentation) : Task.CompletedTask;
    }

    private string? DisplayIdOf(CosmeticType type, string? id, CosmeticRewardPresentation? presentation)
    {
        var displayId = _selectionService!.GetDisplayId(type, id);
        return presentation == null ? displayId : presentation.GetDisplayId(type, displayId);
    }

    private async Task LoadSelected(CosmeticLayer layer, string? id, CosmeticRewardPresentation? presentation)
    {
        var (service, version) = (_selectionService!, layer.Version);
        var isFrame = layer.Type == CosmeticType.AvatarFrame;
        var asset = service.GetAsset(id);
        var isShown = await Load(layer, asset, version);
        if (!IsCurrent(layer, version))
            return;
        // Numbered frames can be drawn by the surroundings; only other items have to be replaced.
        if (!isShown && isFrame && (LegacyCosmetics.GetFrameIndex(id) > 0 || asset == null && id == LegacyCosmetics.NormalFrame))
        {
            SetLegacyFrame(id);
            return;
        }

        var fallback = DisplayIdOf(layer.Type, null, presentation);
        if (!isShown && id != fallback)
            isShown = await Load(layer, service.GetAsset(fallback), version);
        if (!isShown && layer.Type == CosmeticType.AvatarIcon && fallback != LegacyCosmetics.Icon(0))
            isShown = await Load(layer, service.GetAsset(LegacyCosmetics.Icon(0)), version);
        if (isFrame && IsCurrent(layer, version))
            SetLegacyFrame(isShown ? null : fallback);
    }

    private async Task LoadPublic(ICosmeticsService service, CosmeticType type, string? id, string fallbackFrameId)
    {
        var layer = LayerOf(type);
        var version = layer.Version;
        if (string.IsNullOrEmpty(id))
            return;
        var isShown = false;
        try
        {
            isShown = await Load(layer, service.GetPublicAsset(type, id), version);
        }
        catch (Exception e) when (IsCurrent(layer, version))
        {
            Log.Warning($"Public cosmetic unavailable: {id}. {e.Message}");
        }

        if (type == CosmeticType.AvatarFrame && IsCurrent(layer, version))
            SetLegacyFrame(isShown ? null : fallbackFrameId);
    }
}
