using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The pop-up before a level of this sort has opened.</summary>
public sealed class PreBoosterPopUpOpenedSignal : Signal<GameState>;

/// <summary>The same for analytics, with where the player stands in a race, if one runs.</summary>
public sealed class PreLevelPopupImpressionSignal : Signal<GameState, Dictionary<string, object?>?>;
