"""The hoarding as it bursts."""
from kit import *

burst("hoarding", 16)
