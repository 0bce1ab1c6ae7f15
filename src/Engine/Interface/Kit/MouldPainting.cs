using Oravine.Engine.Graphics;
using SkiaSharp;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Paints moulded parts as vector art, with the origin at their upper left corner.</summary>
internal static class MouldPainting
{
    private const float SheenShare = 0.42f;
    private const int Rays = 14;

    public static void Draw(SKCanvas canvas, Mould mould, Vector2 size)
    {
        var radius = MathF.Min(mould.Radius, MathF.Min(size.X, size.Y) / 2);
        DrawSurround(canvas, mould, size, radius);

        using var box = Box(size, radius);
        using var face = Box(size with { Y = size.Y - mould.Lip }, radius);
        if (mould.Lip > 0)
            Fill(canvas, box, mould.LipColor);
        Fill(canvas, face, mould.Top, mould.Bottom);

        canvas.Save();
        canvas.ClipPath(face, antialias: true);
        if (mould.Rays is { } rays)
            DrawRays(canvas, size, rays);
        if (mould.IsGlossy)
            DrawGloss(canvas, size, radius, mould.Light);
        if (mould.Light > 0)
        {
            using var lowered = Box(size, radius, down: mould.Light);
            canvas.ClipPath(lowered, SKClipOperation.Difference, antialias: true);
            canvas.ClipRect(new(0, 0, size.X, size.Y / 2));
            canvas.DrawColor(ToSkia(mould.LightColor), SKBlendMode.SrcOver);
        }

        canvas.Restore();
    }

    public static void Fill(SKCanvas canvas, SKPath path, Color color, SKMaskFilter? blur = null)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(color), MaskFilter = blur };
        canvas.DrawPath(path, paint);
    }

    public static void Fill(SKCanvas canvas, SKPath path, Color top, Color bottom)
    {
        using var gradient = SKShader.CreateLinearGradient(
            new(0, path.Bounds.Top), new(0, path.Bounds.Bottom), [ToSkia(top), ToSkia(bottom)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        canvas.DrawPath(path, paint);
    }

    public static SKPath Polygon(params SKPoint[] corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(corners, close: true);
        return path.Detach();
    }

    public static SKColor ToSkia(Color color) => new(
        (byte)MathF.Round(color.R * 255), (byte)MathF.Round(color.G * 255), (byte)MathF.Round(color.B * 255), (byte)MathF.Round(color.A * 255));

    private static void DrawSurround(SKCanvas canvas, Mould mould, Vector2 size, float radius)
    {
        if (mould.Drop > 0 || mould.Blur > 0)
        {
            using var blur = mould.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, mould.Blur / 2) : null;
            using var shadow = Box(size, radius, mould.Outline + mould.Rim, mould.Drop);
            Fill(canvas, shadow, mould.DropColor, blur);
        }

        if (mould.Rim > 0)
        {
            using var rim = Box(size, radius, mould.Outline + mould.Rim);
            Fill(canvas, rim, mould.RimColor);
        }

        if (mould.Outline > 0)
        {
            using var outline = Box(size, radius, mould.Outline);
            Fill(canvas, outline, mould.OutlineColor);
        }
    }

    // Both keep their round ends within the corners, since what lies between the corners is stretched.
    private static void DrawGloss(SKCanvas canvas, Vector2 size, float radius, float light)
    {
        var inset = radius / 4;
        var sheenSize = new Vector2(size.X - 2 * inset, size.Y * SheenShare);
        canvas.Save();
        canvas.Translate(inset, light + inset / 2);
        using var sheen = Box(sheenSize, MathF.Min(sheenSize.Y / 2, radius - inset));
        Fill(canvas, sheen, Color.White.WithAlpha(0.26f), Color.White.WithAlpha(0.04f));
        canvas.Restore();

        canvas.Save();
        canvas.Translate(radius * 0.62f, radius * 0.6f);
        canvas.RotateDegrees(-38);
        using var glint = new SKPaint { IsAntialias = true, Color = ToSkia(Color.White.WithAlpha(0.7f)) };
        canvas.DrawOval(0, 0, radius * 0.26f, radius * 0.13f, glint);
        canvas.Restore();
    }

    private static void DrawRays(SKCanvas canvas, Vector2 size, Color color)
    {
        var (middle, reach) = (new SKPoint(size.X / 2, size.Y / 2), size.Length() / 2);
        using var fading = SKShader.CreateRadialGradient(middle, reach, [ToSkia(color), ToSkia(color.Fade(0.15f))], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fading };
        for (var i = 0; i < Rays; i++)
        {
            using var ray = Polygon(middle, End(i - 0.25f), End(i + 0.25f));
            canvas.DrawPath(ray, paint);
        }

        SKPoint End(float ray) => middle + new SKPoint(MathF.Cos(ray * MathF.Tau / Rays) * reach * 1.1f, MathF.Sin(ray * MathF.Tau / Rays) * reach * 1.1f);
    }

    private static SKPath Box(Vector2 size, float radius, float grown = 0, float down = 0)
    {
        using var path = new SKPathBuilder();
        var corner = radius <= 0 ? 0 : radius + grown;
        path.AddRoundRect(new(-grown, down - grown, size.X + grown, size.Y + grown + down), corner, corner);
        return path.Detach();
    }
}
