using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>Knows where the helpers for the next level come from.</summary>
public interface IPreBoosterProviderContainer
{
    int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind);
}
