global using System.Numerics;
global using Desktop;
global using Engine;
global using Raylib_cs;
// The drawing library has types of the same names.
global using Camera = Engine.Camera;
global using Color = Engine.Color;
global using Material = Engine.Material;
global using Mesh = Engine.Mesh;
global using Texture = Engine.Texture;
