namespace Oravine.Game.Events.Expedition;

/// <summary>Holds loaded views, and gives them back when told.</summary>
public interface IUnloadable
{
    void Unload();
}
