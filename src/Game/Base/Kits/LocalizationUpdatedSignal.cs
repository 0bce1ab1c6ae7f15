using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Kits;

/// <summary>The game has chosen its language at the start.</summary>
public sealed class LocalizationUpdatedSignal : Signal;
