using System.Text;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>A program on the GPU.</summary>
internal sealed unsafe class Shader
{
    private readonly uint _id;
    private readonly Dictionary<string, int> _places = [];

    public Shader(string name, string vertexCode, string fragmentCode)
    {
        fixed (byte* vertex = Encoding.UTF8.GetBytes(vertexCode + '\0'))
        fixed (byte* fragment = Encoding.UTF8.GetBytes(fragmentCode + '\0'))
            _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // The library answers with its own default program when ours does not compile.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The graphics driver refuses the shader '{name}'");
    }

    public void Use() => Rlgl.EnableShader(_id);

    public void Set(string name, Matrix4x4 value) =>
        Rlgl.SetUniformMatrix(PlaceOf(name), Matrix4x4.Transpose(value));

    public void Set(string name, int value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Int, 1);

    public void Set(string name, float value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    private int PlaceOf(string name)
    {
        if (_places.TryGetValue(name, out var place))
            return place;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return _places[name] = Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }
}
