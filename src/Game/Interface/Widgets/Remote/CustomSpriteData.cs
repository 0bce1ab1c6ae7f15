namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>How the pixels of a texture file are packed. The numbers stand in the files.</summary>
public enum TextureFormat
{
    Rgba32 = 4,
    Etc2Rgba8 = 47,
}

/// <summary>The measures at the head of a texture file. Pivot and area are in pixels and count upwards.</summary>
internal readonly record struct CustomSpriteData(
    int Width, int Height, int MipmapCount, TextureFormat TextureFormat, float PixelsPerUnit, Vector2 Pivot, Rect Rect)
{
    // What textures can hold; a small file may claim to be far larger.
    private const int LongestSide = 4096;

    public (int Width, int Height, int Levels, TextureFormat Format) Measures => (Width, Height, MipmapCount, TextureFormat);

    public static CustomSpriteData Read(BinaryReader file)
    {
        var data = new CustomSpriteData(
            file.ReadInt32(), file.ReadInt32(), file.ReadInt32(), (TextureFormat)file.ReadInt32(), file.ReadSingle(),
            new(file.ReadSingle(), file.ReadSingle()), new(file.ReadSingle(), file.ReadSingle(), file.ReadSingle(), file.ReadSingle()));
        return data.IsSound ? data : throw new InvalidDataException($"The measures make no sense: {data}");
    }

    // Comparisons with what is no number are false.
    private bool IsSound => Width is > 0 and <= LongestSide && Height is > 0 and <= LongestSide && MipmapCount is > 0 and <= 13
        && PixelsPerUnit > 0 && float.IsFinite(Pivot.X + Pivot.Y)
        && Rect is { X: >= 0, Y: >= 0, Width: > 0, Height: > 0 } && Rect.Right <= Width && Rect.Top <= Height;
}
