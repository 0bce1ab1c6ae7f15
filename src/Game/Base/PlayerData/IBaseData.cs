using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>An area of the player's data, for code that does not know which.</summary>
public interface IBaseData
{
    object ModelObject { get; }

    void Save();
}

/// <summary>An area was written: the type of its model.</summary>
public sealed class LegacyDataModelSavedSignal : Signal<Type>;
