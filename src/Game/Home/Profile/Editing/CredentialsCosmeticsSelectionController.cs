using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>What the player has picked and not saved yet.</summary>
public sealed class CredentialsCosmeticsSelectionController(IPlayerCredentialsService credentials)
{
    private readonly Dictionary<CosmeticType, string> _draft = [];
    private readonly Dictionary<CosmeticType, string> _changes = [];

    /// <summary>What has to be saved: the picks that differ from what is worn, and a frame that is only worn for want of another.</summary>
    public IReadOnlyDictionary<CosmeticType, string> Changes =>
        _changes.ContainsKey(CosmeticType.AvatarFrame) || HasFrame(Cosmetics.GetSelectedId(CosmeticType.AvatarFrame)) || !HasFrame(GetDraftId(CosmeticType.AvatarFrame))
            ? _changes
            : new Dictionary<CosmeticType, string>(_changes) { [CosmeticType.AvatarFrame] = _draft[CosmeticType.AvatarFrame] };

    /// <summary>The picked icon for those who know only numbers.</summary>
    public int SelectedIconId
    {
        get
        {
            var icon = GetDraftId(CosmeticType.AvatarIcon);
            if (icon == LegacyCosmetics.Facebook)
                return PlayerCredentialsService.SocialImageId;
            return LegacyCosmetics.TryGetIcon(icon, out var number) ? number : credentials.GetPlayerIconId();
        }
    }

    private ICosmeticsService Cosmetics => credentials.Cosmetics;

    public void Initialize(bool preserveDraft)
    {
        if (!preserveDraft)
        {
            _changes.Clear();
            _draft.Clear();
        }

        Refresh();
        if (!_changes.ContainsKey(CosmeticType.AvatarIcon) && credentials.GetPlayerIconIdOrAvatarId() == PlayerCredentialsService.SocialImageId)
            _draft[CosmeticType.AvatarIcon] = LegacyCosmetics.Facebook;
    }

    /// <summary>Follows what is worn, except in what the player has picked and still owns.</summary>
    public void Refresh()
    {
        foreach (var (type, id) in _changes.ToList())
        {
            if (!Cosmetics.CanSelect(type, id))
                _changes.Remove(type);
        }

        foreach (var type in Enum.GetValues<CosmeticType>().Where(type => !_changes.ContainsKey(type)))
            _draft[type] = Cosmetics.GetSelectedId(type) ?? "";

        var frame = _draft[CosmeticType.AvatarFrame];
        if (!HasFrame(frame) && Cosmetics.GetDisplayId(CosmeticType.AvatarFrame, frame) is { } shown && HasFrame(shown))
            _draft[CosmeticType.AvatarFrame] = shown;
    }

    /// <summary>False when the player does not have the item, or has picked it already.</summary>
    public bool Select(CosmeticType type, string id)
    {
        if (!Cosmetics.CanSelect(type, id) || GetDraftId(type) == id)
            return false;
        _draft[type] = id;
        if (id == Cosmetics.GetSelectedId(type))
            _changes.Remove(type);
        else
            _changes[type] = id;
        return true;
    }

    public string? GetDraftId(CosmeticType type) => _draft.GetValueOrDefault(type);

    private static bool HasFrame(string? frame) => !string.IsNullOrEmpty(frame) && frame != LegacyCosmetics.NormalFrame;
}
