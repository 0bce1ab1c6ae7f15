namespace Oravine.Game.Base.Foundation;

/// <summary>A document that is kept on the disk; all are loaded together before the services start.</summary>
public interface IDataModel
{
    object DataRaw { get; }

    /// <summary>The file could not be read, and stays as it is for the next start: what stands here is not all that the player has.</summary>
    bool IsIncomplete => false;

    void Save();

    Task Load();
}

/// <summary>What runs first at a start, one command after another.</summary>
public interface IStartUpCommandSequence
{
    void Create();

    Task RunAsync();
}

/// <summary>Takes over once all services run.</summary>
public interface IEngineInitializer
{
    Task Initialize();
}
