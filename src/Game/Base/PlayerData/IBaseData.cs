using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>An area of the player's data, for code that does not know which.</summary>
public interface IBaseData
{
    object ModelObject { get; }

    void Save();

    /// <summary>Takes the stored model, or a new one that older builds' values may fill.</summary>
    void Load(bool convertOldData);
}

/// <summary>An area was written: the type of its model.</summary>
public sealed class LegacyDataModelSavedSignal : Signal<Type>;
