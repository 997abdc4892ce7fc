using System.Numerics;

namespace Tumble.Maths;

/// <summary>Turns in degrees: roll about z comes first, then pitch about x, then yaw about y. Positive pitch lowers the nose.</summary>
public static class Angles
{
    const float ToRadians = MathF.PI / 180, ToDegrees = 180 / MathF.PI;

    public static Quaternion ToTurn(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion ToTurn(float x, float y, float z) => ToTurn(new Vector3(x, y, z));

    /// <summary>Reads back as 0 to 360 on each axis.</summary>
    public static Vector3 FromTurn(Quaternion q)
    {
        float sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Straight up or down, yaw and roll are the same turn: yaw takes it all.
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sinPitch);
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Wrap360(pitch * ToDegrees), Wrap360(yaw * ToDegrees), Wrap360(roll * ToDegrees));
    }

    /// <summary>The degrees of the compass to which a way points along the ground: 0 is ahead, 90 to the right.</summary>
    public static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * (180 / MathF.PI);

    /// <summary>Gives a direction in degrees as a number from 0 up to, but without, 360.</summary>
    public static float Wrap360(float degrees)
    {
        float wrapped = degrees % 360;
        if (wrapped < 0)
            wrapped += 360;
        return wrapped >= 360 ? 0 : wrapped;
    }

    /// <summary>The shortest way from one direction to the other, -180 to 180.</summary>
    public static float Between(float from, float to)
    {
        float way = Wrap360(to - from);
        return way > 180 ? way - 360 : way;
    }

    /// <summary>The angle between two directions, 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>The angle between two turns, 0 to 180.</summary>
    public static float Between(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }

    /// <summary>The turn that makes z look along <paramref name="forward"/> while y stays as near to <paramref name="up"/> as it can.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        var z = Vectors.Unit(forward);
        if (z == Vector3.Zero)
            return Quaternion.Identity;
        var x = Vectors.Unit(Vector3.Cross(up, z));
        if (x == Vector3.Zero)
            x = Vectors.Unit(Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ * -MathF.Sign(z.Y) : Vector3.UnitY, z));
        var y = Vector3.Cross(z, x);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)));
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>Turns towards the goal by at most so many degrees.</summary>
    public static Quaternion Towards(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Between(from, to);
        return angle <= degrees || angle == 0 ? to : Quaternion.Slerp(from, to, degrees / angle);
    }
}
