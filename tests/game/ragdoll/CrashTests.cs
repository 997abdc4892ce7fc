/*
 * Drops the driver as a ragdoll from a height of 25 and notes the top of each bounce over twelve
 * seconds. The highest must lie between 4 and 18, and in the end he must be nearly still.
 */
namespace Hurtle.Tests.Driver;

public class CrashTests : DriverTest
{
    [Fact]
    public void A_hard_fall_throws_him_back_up_and_a_second_one_less_until_he_lies_still()
    {
        Ground();
        var driver = Driver(Vehicle(new(0, 25, 0), default));
        driver.EnableRagdoll(true);
        var tops = new List<float>();
        bool isRising = false;
        for (int frame = 0; frame < 12 * 60; frame++)
        {
            Frames(1);
            // A top is the frame in which his upward speed has just turned to zero or below.
            if (isRising && driver.velocity.Y <= 0)
                tops.Add(driver.position.Y);
            isRising = driver.velocity.Y > 0;
        }
        Assert.InRange(tops.Max(), 4, 18);
        Assert.True(driver.velocity.Length() < 0.3f && tops[^1] < 2, $"After {string.Join(" m, ", tops)} m he still has {driver.velocity}");
    }
}
