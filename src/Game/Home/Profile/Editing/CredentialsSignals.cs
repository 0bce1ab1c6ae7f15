using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>A tab of the wardrobe was pressed.</summary>
public sealed class CredentialsCosmeticTabSelectedSignal : Signal<CredentialsCosmeticTab, CosmeticType>;

/// <summary>The tile of an item that the player has was pressed: the tile, the item's kind and its id.</summary>
public sealed class CredentialsCosmeticSelectedSignal : Signal<GoldenTournamentIconDisplayer, CosmeticType, string>;

/// <summary>A wardrobe's draft has changed.</summary>
public sealed class CredentialsCosmeticPreviewChangedSignal : Signal<CredentialsIconSelectionPanel>;
