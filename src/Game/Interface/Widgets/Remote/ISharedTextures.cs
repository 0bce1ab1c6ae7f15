namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Textures that the pictures of one family take turns in. All of its pictures have one size.</summary>
internal interface ISharedTextures
{
    /// <summary>Reads a texture file into a free place, as the sprite that shows it.</summary>
    Task<Sprite> Load(string path);

    /// <summary>Frees the sprite's place for the next picture.</summary>
    void Release(Sprite sprite);
}
