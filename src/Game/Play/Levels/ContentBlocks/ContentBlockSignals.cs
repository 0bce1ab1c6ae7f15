using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>The player has played all levels there are and goes on in rounds.</summary>
public sealed class EnterEGTSignal : Signal;
